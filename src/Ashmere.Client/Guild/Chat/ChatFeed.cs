namespace Ashmere.UX;

/// <summary>
/// A chat of any length, which stands on its newest line. Only lines in sight have a bubble, and heights are measured from
/// the newest line up, a few in each frame.
/// </summary>
public sealed class ChatFeed : SceneComponent
{
    private const int MeasuredPerFrame = 40;
    private const float Bottom = 0.1f;
    private const double SecondsBetweenTimes = 60;

    private readonly List<Row> _rows = [], _shown = [];
    private readonly Dictionary<FeedItemBehaviour.FeedItemType, Stack<ChatBubbleBehaviour>> _pools = [];
    private PlayerInfoController _players = null!;
    private bool _isStale;
    private Vector2 _size;
    private float _place;
    private double _nextTimes;

    /// <summary>The player wants to know more about who said this.</summary>
    public event Action<ChatBubbleBehaviour>? Tapped;

    public ScrollView Scroll { get; set; } = null!;

    /// <summary>One for each <see cref="FeedItemBehaviour.FeedItemType"/>, in their order.</summary>
    public List<ChatBubbleBehaviour> Templates { get; set; } = [];

    /// <summary>Stands before the first new line.</summary>
    public SceneObject Separator { get; set; } = null!;

    /// <summary>Stands there as long as nobody has said anything.</summary>
    public SceneObject Quiet { get; set; } = null!;

    public float Gap { get; set; }

    /// <summary>Lines later than this are new.</summary>
    public long SeenTime
    {
        get;
        set
        {
            field = value;
            _isStale = true;
        }
    }

    public int NewCount => _rows.Count(row => row.Line.TimestampUtc > SeenTime);

    /// <summary>Whether the newest line shows.</summary>
    public bool IsAtBottom => Scroll.VerticalPosition < Bottom || Content.Height <= Scroll.Rect.Height;

    private UiRect Content => Scroll.Content!;

    public void Init(PlayerInfoController players)
    {
        _players = players;
        Clear();
    }

    public void Add(ChatLine line)
    {
        _rows.Add(new Row(line));
        _isStale = true;
    }

    public void Clear()
    {
        _shown.ForEach(Hide);
        _shown.Clear();
        _rows.Clear();
        Separator.Active = false;
        Content.AnchoredPosition = Vector2.Zero;
        _isStale = true;
    }

    public void ScrollToBottom()
    {
        Scroll.Velocity = Vector2.Zero;
        Content.AnchoredPosition = Vector2.Zero;
    }

    protected override void OnLateFrame()
    {
        UpdateTimes();
        if (_size.X != Scroll.Rect.Width)
            _rows.ForEach(row => row.Height = float.NaN);
        if (!_isStale && _size == Scroll.Rect.Size && _place == Content.AnchoredPosition.Y)
            return;
        // Content lower than the view was drawn to its top.
        var isNew = Content.Height < Scroll.Rect.Height;
        if (_isStale || _size != Scroll.Rect.Size)
        {
            _isStale = false;
            _size = Scroll.Rect.Size;
            Quiet.Active = _rows.Count == 0;
            Place();
        }

        if (isNew)
            ScrollToBottom();
        ShowVisible();
        _place = Content.AnchoredPosition.Y;
    }

    private void Place()
    {
        var height = Gap;
        int toMeasure = MeasuredPerFrame, i = _rows.Count - 1;
        var isSeparated = false;
        for (; i >= 0; i--)
        {
            var row = _rows[i];
            if (float.IsNaN(row.Height))
            {
                if (toMeasure-- == 0)
                {
                    _isStale = true;
                    break;
                }

                Measure(row, height);
            }

            row.Foot = height;
            height += row.Height + Gap;
            if (row.Line.TimestampUtc <= SeenTime || (i > 0 && _rows[i - 1].Line.TimestampUtc > SeenTime))
                continue;
            isSeparated = true;
            Separator.Rect().AnchoredPosition = new Vector2(0, height);
            height += Separator.Rect().Height + Gap;
        }

        for (; i >= 0; i--)
            _rows[i].Foot = float.PositiveInfinity;
        Separator.Active = isSeparated;
        Content.SizeDelta = Content.SizeDelta with { Y = MathF.Max(height, _size.Y) };
    }

    /// <summary>Looks only at lines in sight, however many there are.</summary>
    private void ShowVisible()
    {
        float from = -Content.AnchoredPosition.Y, to = from + _size.Y;
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            var row = _shown[i];
            if (row.Foot < to && row.Foot + row.Height > from)
                continue;
            Hide(row);
            _shown.RemoveAt(i);
        }

        // The newest is the last, and stands lowest.
        int first = 0, end = _rows.Count;
        while (first < end)
        {
            var middle = (first + end) / 2;
            if (_rows[middle].Foot + _rows[middle].Height <= from)
                end = middle;
            else
                first = middle + 1;
        }

        for (var i = first - 1; i >= 0 && _rows[i].Foot < to; i--)
            Show(_rows[i]);
    }

    private void Measure(Row row, float below)
    {
        // Most are known already, and the name counts for the width.
        row.Line.AskForSpeaker(_players, _ => OnSpeakerKnown(row));
        var bubble = row.Bubble ?? Take(row);
        row.Height = bubble.Show(row.Line);
        // Whoever reads further up goes on reading there.
        if (!row.IsPlaced && below < -Content.AnchoredPosition.Y)
            Content.AnchoredPosition -= new Vector2(0, row.Height + Gap);
        row.IsPlaced = true;
        if (row.Bubble == null)
            Return(row, bubble);
    }

    private void Show(Row row)
    {
        if (row.Bubble == null)
        {
            row.Bubble = Take(row);
            row.Bubble.Show(row.Line);
            _shown.Add(row);
        }

        row.Bubble.Owner.Rect().AnchoredPosition = new Vector2(0, row.Foot);
    }

    private void OnSpeakerKnown(Row row)
    {
        row.Height = float.NaN;
        _isStale = true;
    }

    private void Hide(Row row)
    {
        if (row.Bubble == null)
            return;
        Return(row, row.Bubble);
        row.Bubble = null;
    }

    private ChatBubbleBehaviour Take(Row row)
    {
        if (!_pools.TryGetValue(row.Line.Type, out var pool))
            _pools.Add(row.Line.Type, pool = []);
        if (!pool.TryPop(out var bubble))
        {
            bubble = World.Copy(Templates[(int)row.Line.Type], Content);
            var made = bubble;
            made.Background?.Clicked.Listen(() => Tapped?.Invoke(made));
        }

        bubble.Owner.Active = true;
        return bubble;
    }

    private void Return(Row row, ChatBubbleBehaviour bubble)
    {
        bubble.Owner.Active = false;
        _pools[row.Line.Type].Push(bubble);
    }

    private void UpdateTimes()
    {
        if (World.Clock.RealTime < _nextTimes)
            return;
        _nextTimes = World.Clock.RealTime + SecondsBetweenTimes;
        foreach (var row in _shown)
            row.Bubble!.UpdateTime();
    }

    private sealed class Row(ChatLine line)
    {
        public ChatLine Line { get; } = line;

        /// <summary>Not a number until it is measured.</summary>
        public float Height { get; set; } = float.NaN;

        /// <summary>Over the end of the chat.</summary>
        public float Foot { get; set; } = float.PositiveInfinity;

        public bool IsPlaced { get; set; }

        public ChatBubbleBehaviour? Bubble { get; set; }
    }
}
