/*
 * Replaces the list of actors that a hero's area attack may reach besides its main target. The
 * command carries references, which Execute resolves into a new list that the hero then keeps.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Others came near the target of a hero whose attacks reach several, or left it.</summary>
public sealed class UpdateAoETargetActorsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public List<ModelRef<CombatActorModel>> AoETargetActors = [];

    public UpdateAoETargetActorsCommand() { }

    public UpdateAoETargetActorsCommand(CombatHeroModel hero, List<CombatActorModel> targets)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        AoETargetActors = [.. targets.Select(target => new ModelRef<CombatActorModel>(target))];
    }

    public override void Execute(ModelCommandContext context)
    {
        var hero = Hero.Ref;
        List<CombatActorModel> targets = [.. AoETargetActors.Select(target => target.Ref)];
        // The order counts: the same actors in another order are a change. An equal list is only
        // logged, not refused. The hero needs a list already, which Init gives him.
        if (targets.SequenceEqual(hero.AoETargetActors))
            context.VexoContext.LoggingService.Error(
                () => "No need to run UpdateAoETargetActorsCommand, it's already up to date.");
        else
            hero.UpdateAoETargetActors(targets);
    }
}
