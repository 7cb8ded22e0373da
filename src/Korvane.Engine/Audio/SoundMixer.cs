namespace Korvane.Engine;

/// <summary>
/// The groups of a game, the names under which settings reach their volumes, and snapshots: volumes for all groups that
/// the mixer can move to.
/// </summary>
public sealed class SoundMixer
{
    private Dictionary<SoundGroup, float> _from = [];
    private Snapshot? _to;
    private float _seconds, _passed;

    public List<SoundGroup> Groups { get; init; } = [];

    /// <summary>Which group a parameter such as "MusicVolume" belongs to.</summary>
    public Dictionary<string, SoundGroup> Parameters { get; init; } = [];

    public List<Snapshot> Snapshots { get; init; } = [];

    /// <summary>Who makes room for whom.</summary>
    public List<Courtesy> Courtesies { get; init; } = [];

    /// <summary>Sets a volume in decibels; false when there is no such parameter.</summary>
    public bool SetFloat(string parameter, float decibels)
    {
        if (!Parameters.TryGetValue(parameter, out var group))
            return false;
        group.Volume = decibels;
        // What a player sets holds against a change that is under way.
        _from.Remove(group);
        return true;
    }

    public Snapshot? FindSnapshot(string name) => Snapshots.Find(s => s.Name == name);

    public void TransitionTo(Snapshot snapshot, float seconds)
    {
        _from = snapshot.Volumes.Keys.ToDictionary(g => g, g => g.Volume);
        (_to, _seconds, _passed) = (snapshot, MathF.Max(seconds, 1e-4f), 0);
    }

    /// <summary>A sound of this group begins.</summary>
    internal void Hear(SoundGroup? group)
    {
        foreach (var courtesy in Courtesies)
        {
            if (courtesy.Loud == group)
                courtesy.Left = courtesy.Seconds;
        }
    }

    internal void Advance(float delta)
    {
        foreach (var courtesy in Courtesies)
        {
            courtesy.Polite.Yield = courtesy.Left > 0 ? courtesy.Decibels : MathF.Max(courtesy.Polite.Yield - courtesy.Decibels * delta / 0.4f, 0);
            courtesy.Left -= delta;
        }

        if (_to == null)
            return;
        _passed += delta;
        var share = MathF.Min(_passed / _seconds, 1);
        foreach ((var group, var volume) in _from)
            group.Volume = volume + (_to.Volumes[group] - volume) * share;
        if (share >= 1)
            _to = null;
    }

    public sealed record Snapshot(string Name, Dictionary<SoundGroup, float> Volumes);

    /// <summary>One group is softer for some seconds whenever a sound of another begins, and then comes back.</summary>
    public sealed record Courtesy(SoundGroup Polite, SoundGroup Loud, float Decibels, float Seconds)
    {
        internal float Left { get; set; }
    }
}
