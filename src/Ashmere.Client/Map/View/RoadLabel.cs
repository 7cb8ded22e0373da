namespace Ashmere.Map;

/// <summary>A street's name, lying on the street. It fades in when it is seen, and turns round before it reads backwards.</summary>
public sealed class RoadLabel : MapLabelBase
{
    public const float FadeTimeInSeconds = 0.5f;
    private const float Height = 4.4f, AboveGround = 0.3f, Smallest = 0.7f, Overhang = 1.2f;

    /// <summary>Cameras don't look for what is all clear.</summary>
    private static readonly Color s_unseen = Color.White.WithAlpha(0.01f);

    private PictureView? _view;
    private FrameRoutine? _watch;
    private float _fade;

    /// <summary>False for a name that is much longer than its stretch of the street.</summary>
    public bool Fits { get; private set; }

    public void Initialize(SceneObject root, Vector2 position1, Vector2 position2, string name, int score)
    {
        (Text, Score, _fade) = (name, score, 0);
        Vector2 way = position2 - position1, middle = (position1 + position2) / 2;
        Transform.SetParent(root.Transform, keepWorld: false);
        Transform.LocalPosition = new Vector3(middle.X, AboveGround, middle.Y);
        Transform.LocalScale = Vector3.One;
        Transform.LocalRotation = Lying(MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
        _view = Get<PictureView>()!;
        Write(_view, name.ToUpperInvariant(), Height);
        var room = way.Length() * Overhang / _view.Size.X;
        Fits = room >= Smallest;
        _view.Size *= Math.Clamp(room, Smallest, 1);
        _view.Color = s_unseen;
        Owner.Active = true;
    }

    /// <summary>Whether the two names lie across each other.</summary>
    public bool Meets(RoadLabel other)
    {
        const int points = 5;
        var reach = (_view!.Size.X + other._view!.Size.X) / 2 + Height;
        if (Vector3.DistanceSquared(Transform.Position, other.Transform.Position) > reach * reach)
            return false;
        for (var i = 0; i < points * points; i++)
        {
            if (Vector3.DistanceSquared(PointAt(i / points), other.PointAt(i % points)) < Height * Height)
                return true;
        }

        return false;
    }

    /// <summary>Whether a reader would see the name upside down.</summary>
    public bool CheckFlip()
    {
        if (World.Use<DrawingService>().MainCamera is not { } camera)
            return false;
        return camera.WorldToScreen(Transform.ToWorld(-Vector3.UnitX)).X > camera.WorldToScreen(Transform.ToWorld(Vector3.UnitX)).X;
    }

    protected override void OnBecameVisible()
    {
        _watch?.Stop();
        _watch = StartRoutine(FlipAndFade());
    }

    /// <summary>From 0, where the name begins, to 4.</summary>
    private Vector3 PointAt(int quarter) => Transform.ToWorld(new Vector3(_view!.Size.X * (quarter / 4f - 0.5f), 0, 0));

    private static Quaternion Lying(float turn) => Angles.ToRotation(90, 0) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn * MathF.PI / 180);

    private IEnumerator FlipAndFade()
    {
        var pause = Wait.Seconds(1);
        while (_view!.Seen)
        {
            var flip = CheckFlip();
            var fade = Math.Clamp(_fade + (flip ? -1 : 1) * World.Clock.Delta / FadeTimeInSeconds, 0, 1);
            if (flip && fade <= 0)
                Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);
            if (fade != _fade)
                _view.Color = Color.White.WithAlpha(MathF.Max(fade, s_unseen.A));
            _fade = fade;
            yield return fade >= 1 ? pause : null;
        }

        // One that went out of sight comes back softly.
        _fade = 0;
        _view.Color = s_unseen;
    }
}
