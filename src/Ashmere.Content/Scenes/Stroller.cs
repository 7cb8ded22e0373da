namespace Ashmere.Content;

using Ashmere.Content.Figures.Motion;

/// <summary>Walks in a circle and tells the animator how fast, as the game's own figures do.</summary>
internal sealed class Stroller : SceneComponent
{
    public float Speed { get; set; }
    public float Radius { get; set; } = 2;

    protected override void OnFrame()
    {
        var turn = Speed / Radius * World.Clock.Delta;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * Transform.LocalRotation;
        Transform.Position += Transform.Forward * (Speed * World.Clock.Delta);
        Owner.Get<Animator>()?.SetFloat("speedY", Speed * Gait.GameSpeed);
    }
}
