namespace Ashmere.Content.Screens;

/// <summary>What is left in the clip, round by round; many rounds are one bar.</summary>
public sealed class ClipLook : SceneComponent
{
    private const int MostRounds = 9;

    private readonly List<UiShape> _rounds = [];
    private UiShape? _bar;
    private int _size;

    public int Ammo { get; set => Show(field = value); }

    public int Size
    {
        get => _size;
        set
        {
            if (_size == value)
                return;
            _size = value;
            Build();
            Show(Ammo);
        }
    }

    private void Build()
    {
        while (Transform.ChildCount > 0)
            Transform.Children[0].Owner.Destroy();
        _rounds.Clear();
        _bar = null;
        if (_size > MostRounds)
        {
            var left = Kit.Shape(Colors.Lantern, new Corners(10, 6)).Fill().Named("Left");
            Owner.AddChild(new UiNode("Clip") { Round(34, 64, new Corners(10, 6)), left }.Size(34, 64));
            _bar = left.Get<UiShape>()!;
            _bar.FillFrom = FillFrom.Bottom;
            return;
        }

        for (var i = 0; i < _size; i++)
        {
            var round = Round(20, 52, new Corners(10, 4));
            _rounds.Add(round.Get<UiShape>()!);
            Owner.AddChild(round);
        }
    }

    private static UiNode Round(float width, float height, Corners corners) => Kit.Shape(Colors.Bone.WithAlpha(0.22f), corners).Size(width, height);

    private void Show(int ammo)
    {
        _bar?.FillAmount = (float)ammo / _size;
        for (var i = 0; i < _rounds.Count; i++)
            _rounds[i].Color = i < ammo ? Colors.Lantern : Colors.Bone.WithAlpha(0.22f);
    }
}
