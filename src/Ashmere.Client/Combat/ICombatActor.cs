using Ashmere.Model.Combat;

namespace Ashmere.Combat;

/// <summary>Shows something that can be hurt.</summary>
public interface ICombatActor
{
    CombatActorModel? ActorModel { get; }
}
