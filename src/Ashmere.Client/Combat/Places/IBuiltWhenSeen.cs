namespace Ashmere.Combat;

/// <summary>A part of a place that is only built once somebody sees it, because that takes long.</summary>
public interface IBuiltWhenSeen
{
    /// <summary>On any thread. Whoever then sees it finds it there.</summary>
    void Build();
}
