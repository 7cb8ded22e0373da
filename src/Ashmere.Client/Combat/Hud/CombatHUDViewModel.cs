namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Korvane.Sdk.UX.Globalization;

public sealed partial class CombatHUDViewModel : ViewModelBase
{
    private const string Reloading = "CombatHUD.Reloading";

    private readonly CombatController _combatController;
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;
    private readonly CombatModel _combat;
    private int _lastForceEndTime;
    private NumberText _throwables, _raiders, _rotlings, _deathTimer, _health;

    public CombatHUDViewModel(CommandPipeline pipeline, PlayerModel player, CombatController combatController)
    {
        (_pipeline, _player, _combatController) = (pipeline, player, combatController);
        _combat = player.Combat!;
        FleeCost = GetFleeCost(player.Mission!.Ref);
        EnemiesLeft = player.Mission!.Ref.GetUnwrappedMissionType(Ged.Instance) switch
        {
            MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase => "HumanEnemies.RaidersLeft",
            MissionType.Pvp => "CombatHUD.EnemiesLeft",
            // Also developers set such fights up.
            _ => _combat.IsHumanEnemiesMission ? "HumanEnemies.RaidersLeft" : "",
        };
        ShowRotlings = _combat is { InfiniteMode: false, IsHumanEnemiesMission: false } && !StoryManager.Instance.HasOngoingFTUE();
        ThrowableIcon = SpriteDefinitions.Instance.GetIcon(player.CurrentThrowableId ?? "");
        UpdateWeaponModel(_combat.Weapon);
        InitGrenadeOffer();
    }

    /// <summary>What becomes of ammunition, companions and points if the player runs now.</summary>
    public string FleeCost { get; }

    public bool HasFleeCost => FleeCost.Length > 0;

    /// <summary>What is in the clip, and what fits in.</summary>
    public string Ammo { get; private set; } = "";

    public int ClipAmmo { get; private set; }

    public int ClipSize => _combat.Weapon.ClipSize;

    public string ClipSizeText { get; private set; } = "";

    public Sprite? WeaponIcon { get; private set; }

    /// <summary>The id of the word for the time until the clip is full again. Nobody loads what is thrown.</summary>
    public string ReloadingWord { get; private set; } = "";

    public bool CanReload => ClipAmmo < ClipSize;

    /// <summary>The button says what it is for as soon as that is worth a tap.</summary>
    public bool IsClipLow { get; private set; }

    public bool ShowAmmo => GameFeatureManager.Instance.IsEnabled(GameFeature.CanShowAmmoView, true);

    /// <summary>Of what the player has, or could buy.</summary>
    public Sprite? ThrowableIcon { get; private set; }

    public string ThrowableCount => _throwables.Of(_player.GetCurrentThrowableItem()?.Amount ?? 0);

    /// <summary>What is left of the player, from 0 to 1.</summary>
    public float PlayerHealth => (float)(_combat.PlayerActor.Health / _combat.PlayerActor.MaxHealth);

    /// <summary>In percent. Whoever still stands has something left.</summary>
    public string HealthLeft => _health.Of((int)MathF.Ceiling(PlayerHealth * 100));

    /// <summary>Also unhurt, so that everybody sees that he can lose. Raiders only fight the player's team.</summary>
    public bool ShowHealth => (ShowAmmo || PlayerHealth < 1) && !_combat.IsHumanEnemiesMission;

    public bool HasHumanEnemies => _combat.HumanEnemies is { Count: > 0 };

    public string RaiderCount => _raiders.Of(_combat.HumanEnemies?.Count ?? 0);

    /// <summary>The id of the text beside the number.</summary>
    public string EnemiesLeft { get; }

    public bool ShowRaiders => HasHumanEnemies && !ShowDeathTimer;

    /// <summary>Those in the street and those who are still to come.</summary>
    public string RotlingCount => _rotlings.Of(_combat.Rotlings.Count);

    /// <summary>A bait has no end, and in the first fights more come than anybody knows.</summary>
    public bool ShowRotlings { get; }

    /// <summary>Alone, the player has only a moment left.</summary>
    public bool ShowDeathTimer => _combat is { IsHumanEnemiesMission: true, AliveCompanions.Count: 0 };

    public string DeathTimerText
    {
        get
        {
            if (!_combat.Paused && ShowDeathTimer)
                _lastForceEndTime = (int)((_combat.ForcedEndTime - _combatController.GetTime()) / 1000);
            return _deathTimer.Of(_lastForceEndTime);
        }
    }

    /// <summary>Off while the player has left his ground.</summary>
    public bool IsUnpauseButtonActive { get; set; } = true;

    private string GetFleeCost(MissionModel mission)
    {
        var type = mission.GetUnwrappedBaseMissionType(Ged.Instance);
        if (type == MissionType.Bait)
            return Localization.Instance.GetText("CombatHUD.Paused.FleePoints");
        List<string> costs = [];
        if (_player.LastMissionEnergyCost > 0)
            costs.Add(Localization.Instance.GetText("CombatHUD.Paused.FleeCost"));
        // Against rotlings they tire as they fight, and against raiders by how it ends.
        var rest = type is MissionType.HumanRaiders or MissionType.RaiderBase ? Ged.Instance.GetPlayerLevel(mission.CurrentLevel).FatigueCooldownMinutes : 0;
        if (rest > 0)
            costs.Add(Localization.Instance.GetText("CombatHUD.Paused.FleeRest", DateTimeHelpers.LocalizeTimeInMinutes(rest * TimeSpan.MillisecondsPerMinute)));
        return string.Join('\n', costs);
    }

    /// <summary>The player has got another weapon in the middle of the fight.</summary>
    public void UpdateWeaponModel(WeaponModel weapon)
    {
        var kind = Ged.Instance.Get<Weapon>(weapon.Id).WeaponClass;
        WeaponIcon = ClassSpriteDefinitions.Instance.Get(kind.ToString());
        ReloadingWord = kind == WeaponClass.Melee ? "Melee.Reload" : Reloading;
        ClipSizeText = $"/{ClipSize}";
        UpdateWeaponStatus(false);
    }

    public void UpdateWeaponStatus(bool reloading)
    {
        ClipAmmo = reloading ? 0 : _combat.Weapon.ClipAmmo;
        IsClipLow = !reloading && ClipAmmo * 3 <= ClipSize && ReloadingWord == Reloading;
        Ammo = $"{ClipAmmo}/{ClipSize}";
        MarkDirty();
    }

    /// <summary>All this is read in every frame, and hardly ever changes.</summary>
    private struct NumberText
    {
        private int _value;
        private string? _text;

        public string Of(int value)
        {
            if (_text == null || _value != value)
                (_value, _text) = (value, value.ToString());
            return _text;
        }
    }
}
