namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>Shows something that can be hurt.</summary>
public interface ICombatActor
{
    CombatActorModel? ActorModel { get; }
}
