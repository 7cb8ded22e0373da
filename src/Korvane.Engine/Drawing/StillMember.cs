namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>What a still mesh looked like when it was last checked, and who draws it.</summary>
internal sealed class StillMember(MeshView view, StillMeshes all)
{
    private const int LongestRest = 600;
    private Look _look;
    private Matrix4x4 _place;

    public MeshView View { get; } = view;

    /// <summary>Where it was merged, or waits to be.</summary>
    public StillGroup? Group { get; set; }

    /// <summary>The group draws the mesh, and nobody looks at the view.</summary>
    public bool Merged
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            all.OnMerged(this);
        }
    }

    /// <summary>Switched off, but still part of the group's mesh.</summary>
    public bool Asleep
    {
        get;
        set
        {
            if (field != value)
                Group!.Sleepers += value ? 1 : -1;
            field = value;
        }
    }

    /// <summary>Frames without a change.</summary>
    public int Calm { get; private set; }

    /// <summary>How many calm frames it takes until merging pays: ever more for one that keeps moving.</summary>
    public int Rest { get; private set; } = 5;

    /// <summary>In this frame the place changed and nothing else.</summary>
    public bool Moved { get; private set; }

    /// <summary>Whether it is no longer where it last was. Cheap.</summary>
    public bool HasMoved => View.Transform.LocalToWorld != _place;

    /// <summary>The view is gone for good.</summary>
    public void Leave() => all.Forget(this);

    /// <summary>It was merged in vain.</summary>
    public void RestLonger() => Rest = Math.Min(Rest * 8, LongestRest);

    [MethodImpl(Compile.AtOnce)]
    public void Check()
    {
        var look = new Look(View);
        var place = View.Transform.LocalToWorld;
        Moved = place != _place && look == _look;
        Calm = place == _place && look == _look ? Calm + 1 : 0;
        (_look, _place) = (look, place);
    }

    private readonly record struct Look(
        Mesh? Mesh, int Version, Material? Material, Color Color, Color Tint1, Color Tint2, Color Tint3, int GroundOrder, int Layer)
    {
        public Look(MeshView view)
            : this(view.Mesh, view.Mesh?.Version ?? 0, view.Material, view.Color, view.Tint1, view.Tint2, view.Tint3,
                view.GroundOrder, view.Owner.Layer)
        {
        }
    }
}
