namespace Korvane.Engine;

using System.Numerics;

/// <summary>One finger, or the mouse, which is number 0. The same record serves as long as it touches or hovers.</summary>
public sealed class Pointer
{
    internal Pointer(int id) => Id = id;

    public int Id { get; }

    /// <summary>In pixels from the lower left of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the press began.</summary>
    public Vector2 Start { get; internal set; }

    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>What lies under the pointer, foremost: what a canvas shows there, or the object of a collider.</summary>
    public SceneObject? Under { get; internal set; }

    /// <summary>The world's point that is touched.</summary>
    public Vector3 Point { get; internal set; }

    /// <summary>The camera through which <see cref="Under"/> is seen; none on an overlay.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>What took the press and gets the release.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>What a drag moves. <see cref="HandDrag"/> gives it to somebody else.</summary>
    public SceneObject? Dragged { get; set; }

    /// <summary>Whether a release now would click. A drag ends that.</summary>
    public bool Clicks { get; set; }

    /// <summary>This press follows another one at the same place so soon that one click was meant. Of a whole row, one a second is meant.</summary>
    public bool IsSecondClick { get; internal set; }

    /// <summary>A note from one listener to the next ones, taken off before each new event.</summary>
    public bool Used { get; set; }

    /// <summary>Steps of the wheel since the last frame, above 0 away from the player.</summary>
    public float Wheel { get; internal set; }

    internal SceneObject? Clicked { get; set; }

    /// <summary>Ends the drag for whoever has it and begins one on another object, under the same finger.</summary>
    public void HandDrag(SceneObject target)
    {
        Clicks = false;
        if (IsDragging)
            PointerEvents.Send<IPointerDrag>(Dragged, this, static (to, pointer) => to.OnEndDrag(pointer));
        Dragged = target;
        IsDragging = true;
        PointerEvents.Send<IPointerDrag>(target, this, static (to, pointer) => to.OnBeginDrag(pointer));
    }
}
