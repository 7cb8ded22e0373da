namespace Ashmere.Model.Content;

/// <summary>The shape of a talent's area of effect.</summary>
public enum AreaType
{
    None = 0,
    SelfCircle = 1,
    TargetCircle = 2,
}
