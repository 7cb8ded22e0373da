namespace Ashmere.StoryEngine;

/// <summary>A lesson at the board of the player's own guild. Whoever leaves the board has left the lesson.</summary>
public abstract class GuildBoardContextTutorial : ContextTutorial
{
    protected bool IsAborted { get; set; }

    public sealed override bool IsEnabled(GameFeature feature) => IsAborted ? IsUnlocked(feature) : base.IsEnabled(feature);

    public override void Event(GameEvent e, object? parameters)
    {
        if (e is not (GameEvent.QuestPopupClosed or GameEvent.OnEnableMap))
            return;
        IsAborted = true;
        Waiting.Advance();
    }
}
