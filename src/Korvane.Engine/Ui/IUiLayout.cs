namespace Korvane.Engine;

/// <summary>A component that gives its own rectangle, or those of its children, their places and sizes.</summary>
public interface IUiLayout
{
    /// <summary>Along x (axis 0) first, then along y (axis 1).</summary>
    void Arrange(int axis);
}
