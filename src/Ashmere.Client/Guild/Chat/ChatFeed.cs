using System.Numerics;
using Ashmere.Client.Services;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>
/// A chat of any length, which stands on its newest line. Only lines in sight have a bubble, and heights are measured from
/// the newest line up, a few in each frame.
/// </summary>
public sealed class ChatFeed : SceneComponent
{
    private const int c_measuredPerFrame = 40;
    private const float c_bottom = 0.1f;
    private const double c_secondsBetweenTimes = 60;

    private readonly List<Row> _rows = [];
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

    public float Gap { get; set; }

    /// <summary>Lines later than this are new.</summary>
    public long SeenTime { get; set; }

    /// <summary>Whether the newest line shows.</summary>
    public bool IsAtBottom => Scroll.VerticalPosition < c_bottom || Content.Height <= Scroll.Rect.Height;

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
        _rows.ForEach(Hide);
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
        _isStale = false;
        // Content lower than the view was drawn to its top.
        bool isNew = Content.Height < Scroll.Rect.Height;
        _size = Scroll.Rect.Size;
        Place();
        if (isNew)
            ScrollToBottom();
        _place = Content.AnchoredPosition.Y;
    }

    private void Place()
    {
        float height = Gap;
        int toMeasure = c_measuredPerFrame;
        bool isSeparated = false;
        for (int i = _rows.Count - 1; i >= 0; i--)
        {
            Row row = _rows[i];
            if (float.IsNaN(row.Height))
            {
                if (toMeasure-- == 0)
                {
                    _isStale = true;
                    break;
                }

                Measure(row, height);
            }

            float from = -Content.AnchoredPosition.Y;
            if (height < from + _size.Y && height + row.Height > from)
                Show(row, height);
            else
                Hide(row);
            height += row.Height + Gap;
            if (row.Line.TimestampUtc <= SeenTime || (i > 0 && _rows[i - 1].Line.TimestampUtc > SeenTime))
                continue;
            isSeparated = true;
            Separator.Rect().AnchoredPosition = new Vector2(0, height);
            height += Separator.Rect().Height + Gap;
        }

        Separator.Active = isSeparated;
        Content.SizeDelta = Content.SizeDelta with { Y = MathF.Max(height, _size.Y) };
    }

    private void Measure(Row row, float below)
    {
        // Most are known already, and the name counts for the width.
        row.Line.AskForSpeaker(_players, _ => OnSpeakerKnown(row));
        ChatBubbleBehaviour bubble = row.Bubble ?? Take(row);
        row.Height = bubble.Show(row.Line);
        // Whoever reads further up goes on reading there.
        if (!row.IsPlaced && below < -Content.AnchoredPosition.Y)
            Content.AnchoredPosition -= new Vector2(0, row.Height + Gap);
        row.IsPlaced = true;
        if (row.Bubble == null)
            Return(row, bubble);
    }

    private void Show(Row row, float height)
    {
        if (row.Bubble == null)
        {
            row.Bubble = Take(row);
            row.Bubble.Show(row.Line);
        }

        row.Bubble.Owner.Rect().AnchoredPosition = new Vector2(0, height);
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
        if (!_pools.TryGetValue(row.Line.Type, out Stack<ChatBubbleBehaviour>? pool))
            _pools.Add(row.Line.Type, pool = []);
        if (!pool.TryPop(out ChatBubbleBehaviour? bubble))
        {
            bubble = World.Copy(Templates[(int)row.Line.Type], Content);
            ChatBubbleBehaviour made = bubble;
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
        _nextTimes = World.Clock.RealTime + c_secondsBetweenTimes;
        foreach (Row row in _rows)
            row.Bubble?.UpdateTime();
    }

    private sealed class Row(ChatLine line)
    {
        public ChatLine Line { get; } = line;

        /// <summary>Not a number until it is measured.</summary>
        public float Height { get; set; } = float.NaN;

        public bool IsPlaced { get; set; }

        public ChatBubbleBehaviour? Bubble { get; set; }
    }
}
