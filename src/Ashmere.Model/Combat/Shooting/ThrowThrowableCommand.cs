namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>A grenade leaves the player's hand. <see cref="DoThrowableDamageCommand"/> follows when its fuse has burnt.</summary>
public sealed class ThrowThrowableCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ThrowThrowableCommand() { }

    public ThrowThrowableCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var combat = player.Combat!;
        var time = combat.GetTime(context);
        var item = player.GetCurrentThrowableItem();
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (combat.GetThrowRefusal(time, item) is { } refusal)
            throw new InvalidOperationException(refusal);

        context.AnalyticsManager.RegisterAnalyzable(item!, null);
        combat.ThrowableThrowTimes.Enqueue(time);
        item!.ConsumeAmount(1);
        combat.LastThrowTime = time;
        combat.ThrowableUsed();
    }
}
