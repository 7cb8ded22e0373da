namespace Korvane.Engine;

/// <summary>What one canvas draws in a frame, back to front. Reused from frame to frame.</summary>
public sealed class UiDrawList
{
    private UiElement[] _elements = new UiElement[64];

    public int Count { get; private set; }
    public ReadOnlySpan<UiElement> Elements => _elements.AsSpan(0, Count);

    public void Clear()
    {
        Array.Clear(_elements, 0, Count);
        Count = 0;
    }

    /// <summary>A new empty element to fill in.</summary>
    public ref UiElement Add()
    {
        if (Count == _elements.Length)
            Array.Resize(ref _elements, Count * 2);
        return ref _elements[Count++];
    }

    /// <summary>What was added since there were so many.</summary>
    internal Span<UiElement> From(int first) => _elements.AsSpan(first, Count - first);
}
