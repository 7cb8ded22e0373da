using Ashmere.Client.Services;
using Ashmere.Combat;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

public sealed class CombatHUDViewModel : ViewModelBase
{
    private readonly CombatController _combatController;
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly WeaponModel _weaponModel;

    public CombatHUDViewModel(CommandPipeline pipeline, PlayerModel player, CombatController combatController)
    {
        (_pipeline, _player, _combatController) = (pipeline, player, combatController);
        _weaponModel = player.Combat!.Weapon;
        WeaponIcon = ClassSpriteDefinitions.Instance.Get(Ged.Instance.Get<Weapon>(_weaponModel.Id).WeaponClass.ToString());
        UpdateWeaponStatus(false);
    }

    /// <summary>What is in the clip, and what fits in.</summary>
    public string Ammo { get; private set; } = "";

    public int ClipAmmo { get; private set; }

    public int ClipSize => _weaponModel.ClipSize;

    public string ClipSizeText => $"/{ClipSize}";

    public Sprite? WeaponIcon { get; }

    public bool CanReload => ClipAmmo < ClipSize;

    public bool ShowAmmo => GameFeatureManager.Instance.IsEnabled(GameFeature.CanShowAmmoView, true);

    public Sprite? ThrowableIcon => SpriteDefinitions.Instance.GetIcon(_player.CurrentThrowableId ?? "");

    public string ThrowableCount => (_player.GetCurrentThrowableItem()?.Amount ?? 0).ToString();

    public void UpdateWeaponStatus(bool reloading)
    {
        ClipAmmo = reloading ? 0 : _weaponModel.ClipAmmo;
        Ammo = $"{ClipAmmo}/{ClipSize}";
        MarkDirty();
    }
}
