namespace Korvane.Engine;

using System.Runtime.CompilerServices;

/// <summary>Merges still meshes once they have come to rest, a few groups in each frame.</summary>
internal sealed class StillMeshes(LiveList<Drawable> drawables)
{
    private const int VerticesInAFrame = 40_000, FramesToATurn = 4;
    private readonly LiveList<StillMember> _alone = new();
    private readonly Dictionary<StillKind, StillGroup> _byKind = [];
    private readonly List<StillGroup> _groups = [];
    private int _next, _frame;

    public IReadOnlyList<StillGroup> Groups => _groups;

    /// <summary>True for one that its group draws: who was switched off with all neighbours comes back with them.</summary>
    public bool Add(MeshView view)
    {
        if (view.Member is { } member)
        {
            member.Asleep = false;
            return true;
        }

        _alone.Add(view.Member = new StillMember(view, this));
        return false;
    }

    public void Remove(MeshView view)
    {
        var member = view.Member!;
        if (member.Merged)
            member.Asleep = true;
        else
            Forget(member);
    }

    public void Forget(StillMember member)
    {
        member.View.Member = null;
        member.Group?.Remove(member);
        _alone.Remove(member);
        drawables.Remove(member.View);
    }

    /// <summary>Who is merged costs nothing more; who leaves his group is looked at again.</summary>
    public void OnMerged(StillMember member)
    {
        if (member.Merged)
        {
            _alone.Remove(member);
            drawables.Remove(member.View);
        }
        else
        {
            _alone.Add(member);
            drawables.Add(member.View);
        }
    }

    [MethodImpl(Compile.AtOnce)]
    public void Advance()
    {
        foreach (var member in _alone)
        {
            member.Check();
            if (member.Calm >= member.Rest && member.Group == null && member.View is { Mesh.Vertices.Length: > 0, Color.A: >= 1 })
                GroupOf(StillKind.Of(member.View)).Add(member);
        }

        _frame++;
        for (var i = 0; i < _groups.Count; i++)
        {
            _groups[i].Check((i + _frame) % FramesToATurn == 0);
            if (_groups[i].Wrong && !_groups[i].Sleeps)
                _groups[i].Build();
        }

        // What waits is still drawn by itself, so this has time.
        for (int i = 0, built = 0; i < _groups.Count && built < VerticesInAFrame; i++)
        {
            _next = (_next + 1) % _groups.Count;
            if (!_groups[_next].Waits)
                continue;
            _groups[_next].Build();
            built += _groups[_next].View.Mesh!.Count;
        }

        Tidy();
    }

    private StillGroup GroupOf(StillKind kind)
    {
        if (_byKind.TryGetValue(kind, out var group))
            return group;
        _byKind.Add(kind, group = new StillGroup(kind, this));
        _groups.Add(group);
        return group;
    }

    private void Tidy()
    {
        for (var i = _groups.Count - 1; i >= 0; i--)
        {
            if (!_groups[i].Empty)
                continue;
            _groups[i].View.Mesh!.Release();
            _byKind.Remove(_groups[i].Kind);
            _groups.RemoveAt(i);
        }
    }
}
