using Ashmere.Client.Services;
using Ashmere.Model.Content;

namespace Ashmere.Combat;

// The odds that a rotling loses more than its life.
public sealed partial class CombatController
{
    private float[] _chancesOfDismemberment = [];
    private float _grenadeChanceOfDismemberment;
    private bool _isGoreEnabled;

    private void ReadGoreSettings(Ged ged)
    {
        _chancesOfDismemberment = [.. new[] { "Common", "Rare", "Epic", "Legendary" }.Select(rarity => ged.GetConfig<float>($"Combat.Gore.{rarity}ChanceOfDismemberment"))];
        _grenadeChanceOfDismemberment = ged.GetConfig<float>("Combat.Gore.ExplosionChanceOfDismemberment");
        _isGoreEnabled = DeviceHelpers.IsGoreEnabled();
    }

    private float GetChanceOfDismemberment(RotlingType type) =>
        _chancesOfDismemberment[Math.Clamp((int)_combat.Weapon.Rarity, 0, _chancesOfDismemberment.Length - 1)] * (type == RotlingType.Rotten ? 2 : 1);
}
