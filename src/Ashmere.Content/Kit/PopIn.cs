namespace Ashmere.Content;

/// <summary>Springs up a little too large and settles at once, whenever it appears.</summary>
public sealed class PopIn : SceneComponent
{
    private const float LargeAtFirst = 1.3f, Seconds = 0.14f;

    private readonly Move _size = new(1);

    protected override void OnEnable()
    {
        _size.Jump(LargeAtFirst);
        _size.To(1, Seconds, Motion.OutQuad);
        Transform.LocalScale = new Vector3(LargeAtFirst);
    }

    protected override void OnFrame()
    {
        if (_size.Advance(World.Clock.Delta) || Transform.LocalScale.X != 1)
            Transform.LocalScale = new Vector3(_size.Value);
    }
}
