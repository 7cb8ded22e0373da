namespace Ashmere.Content.Shapes;

/// <summary>Where two bones share the corners: the second one's part grows from 0 to 1.</summary>
public readonly record struct Joint(byte Bone, byte Second, float Share = 0.5f)
{
    public static Joint Only(byte bone) => new(bone, bone, 0);
}
