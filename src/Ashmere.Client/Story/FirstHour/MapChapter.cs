namespace Ashmere.StoryEngine;

using Ashmere.States;

/// <summary>What the lessons on the map have in common.</summary>
public abstract class MapChapter : ScriptedChapter
{
    /// <summary>Somebody looks at a card, which covers everything else.</summary>
    protected bool IsInspectorOpen { get; private set; }

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.ShowMarkerDetails)
            BringRestedCompanion();
        if (e is not (GameEvent.EnterItemInspector or GameEvent.ItemInspectorClosed))
            return;
        IsInspectorOpen = e == GameEvent.EnterItemInspector;
        Story.Event(GameEvent.Ping, null);
    }

    /// <summary>Nobody waits for a tired hero in his first hour, while another one has slept.</summary>
    private static void BringRestedCompanion()
    {
        if (IsTired(Player.CurrentCompanionId) && Player.FilterItemsWith(Ged.Instance, ItemType.Hero).Find(hero => !IsTired(hero.Id)) is { } rested)
            Execute(new EquipCompanionCommand(Player, rested.Id));

        static bool IsTired(string? heroId) => Player.GetHero(heroId)?.FatiguedUntilUtcUnixMs > Story.Pipeline!.Time;
    }
}
