namespace Ashmere.Combat;

using Korvane.Sdk.Logging;
using ObjectPool;

/// <summary>On holidays some of the dead wear hats.</summary>
public static class CombatEventsRotlingHats
{
    private static readonly ILog s_log = LogManager.GetLogger(typeof(CombatEventsRotlingHats).FullName!);

    public static void Init(List<CombatRotlingView> rotlings, CombatController combatController)
    {
        foreach (var rotling in rotlings)
        {
            if (!rotling.Model!.CanWearSeasonalHats || Chance.Value >= Ged.Instance.GetConfig<float>("Combat.RotlingHatSpawnRate"))
                continue;
            if (rotling.Owner.GetBelow<HatHolderMarker>(includeInactive: true) is not { } holder)
            {
                s_log.Error(() => $"Unable to attach hat to {rotling.Owner.Name}: HatHolderTransform component not found.");
                continue;
            }

            if (CombatAssetHolder.Instance.GetHatTemplates(Ged.Instance.GetConfig<string>("Combat.RotlingHatType")) is not { } hats)
                continue;
            var hat = PoolManager.PooledInstantiate(hats[Chance.Range(0, hats.Length)], holder.Transform, Activation.TemplateState);
            (hat.Transform.LocalPosition, hat.Transform.LocalRotation, hat.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            rotling.AssignHat(hat.Get<CombatEventHatView>()!);
        }
    }
}
