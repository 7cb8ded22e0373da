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
        bool moved = HasMoved, changed = !_look.IsThatOf(View);
        Moved = moved && !changed;
        Calm = moved || changed ? 0 : Calm + 1;
        if (moved)
            _place = View.Transform.LocalToWorld;
        if (changed)
            _look = new Look(View);
    }

    private readonly struct Look(MeshView view)
    {
        private readonly Mesh? _mesh = view.Mesh;
        private readonly Material? _material = view.Material;
        private readonly int _version = view.Mesh?.Version ?? 0, _groundOrder = view.GroundOrder, _layer = view.Owner.Layer;
        private readonly Color _color = view.Color, _tint1 = view.Tint1, _tint2 = view.Tint2, _tint3 = view.Tint3;

        /// <summary>Part by part: thousands are looked at in every frame.</summary>
        public bool IsThatOf(MeshView view) =>
            _mesh == view.Mesh && _version == (view.Mesh?.Version ?? 0) && _material == view.Material && _groundOrder == view.GroundOrder && _layer == view.Owner.Layer
            && Same(_color, view.Color) && Same(_tint1, view.Tint1) && Same(_tint2, view.Tint2) && Same(_tint3, view.Tint3);

        private static bool Same(Color a, Color b) => a.R == b.R && a.G == b.G && a.B == b.B && a.A == b.A;
    }
}
