namespace Ashmere.UX.Popup;

// The lines that tell what happened.
public sealed partial class MissionEndViewModel
{
    /// <summary>Fewer lose a fight that any cards could have won.</summary>
    private const int FewShots = 5;
    private const int SecondsOfReading = 10;
    private const string Idle = "Idle";

    /// <summary>Without those that counted nothing: there may have been no rotlings at all.</summary>
    public List<MissionEndInfoViewModel> InfoToTell => field ??= MissionEndInfo.FindAll(row => row.NumberValue.EndValue != 0);

    /// <summary>What happened in a fight that was lost.</summary>
    public List<MissionEndInfoViewModel> InfoOfDefeat => IsVictory ? [] : InfoToTell;

    public string DefeatReason => Texts.GetText($"MissionEnd.Defeat.Why.{WhyLost}");

    /// <summary>The one thing that helps.</summary>
    public string DefeatAdvice => field ??= WhyLost != Idle && StoryManager.AreUpgradesOpen && UpgradeItemHelpers.FindBest(Ged, _player, Fighters) is { } card
        ? Texts.GetText("MissionEnd.Defeat.Next.Upgrade", NameOf(card.Id))
        : WhyLost == Idle && HasBow ? Texts.GetText("MissionEnd.Defeat.Next.IdleBow")
        : Texts.GetText($"MissionEnd.Defeat.Next.{WhyLost}");

    private bool IsAgainstRaiders => UnwrappedType is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase;

    /// <summary>The cards that fought: the player's weapon, and companions.</summary>
    private IEnumerable<ItemModel> Fighters =>
        _companionsIds.Select(_player.GetItem).Prepend(_player.GetItem(_mission.ForcedWeaponId) ?? _player.GetCurrentWeaponItem()).OfType<ItemModel>();

    /// <summary>Only a bow doesn't shoot at a tap.</summary>
    private bool HasBow => (_player.GetItem(_mission.ForcedWeaponId) ?? _player.GetCurrentWeaponItem()) is { } weapon
        && Ged.Get<Weapon>(weapon.Id).WeaponClass == WeaponClass.Bow;

    private string WhyLost
    {
        get
        {
            if (HasFled)
                return "Fled";
            // Whoever stood still learns nothing about his cards. A shotgun or an apple does much with little, and raiders are few.
            if (_player.LastCombatResults is { ShotsFired: < FewShots, RotlingsKilled: < FewShots, HumansKilled: 0 })
                return Idle;
            var power = IsAgainstRaiders ? _player.GetCurrentTeamPowerLevel(Ged) : _player.GetCurrentPowerLevel(Ged, _companionsIds.FirstOrDefault(), _mission.ForcedWeaponId);
            return _mission.CurrentLevel + _missionSubtype.PowerLevelDelta > power ? "Power" : IsAgainstRaiders ? "Team"
                : MissionSubtype.IsRescue(_missionSubtype.Id) ? "Survivor" : "Near";
        }
    }

    public string GetLocalizedRescueeMessage() => _rescueesGained switch
    {
        0 => Texts.GetText("MissionEndInfo.RescueesFull"),
        1 => Texts.GetText("MissionEndInfo.RescueeFound"),
        _ when _rescueesGained < _rescueesAlive => Texts.GetText("MissionEndInfo.RescueesPartiallyAdded", _rescueesAlive, _rescueesGained),
        _ => Texts.GetText("MissionEndInfo.RescueesFound", _rescueesGained),
    };

    public string GetLocalizedCompanionStatusMessage(string companionId) =>
        IsVictory ? Texts.GetText("MissionEndInfo.Fatigue.Victory", NameOf(companionId)) : Texts.GetText("MissionEndInfo.Fatigue.Defeat", NameOf(companionId));

    /// <summary>Tells of a hero whom a perk has healed at once.</summary>
    public void CreateTalentInvokeEndInfoForHero(HeroModel hero, List<TalentInvokeInfo> savedTalentInvokeInfo)
    {
        if (savedTalentInvokeInfo.Find(info => info.TalentType == typeof(FullHealing) && info.TalentParameters.ContainsKey(hero.Id)) is not { } healing)
            return;
        var seconds = ((long)healing.TalentParameters[hero.Id] - _pipeline.Time) / 1000;
        MissionEndInfo.Add(new(
            _pipeline, _player, "StatHealth", Texts.GetText("MissionEndInfo.Fatigue.Healed", NameOf(hero.Id)), seconds, perkIcon: "PerkFullHealing",
            useTimeFormatForValue: true, skipValueAnimation: true));
    }

    private static string NameOf(string heroId) => Texts.GetText(heroId + ".Name");

    private void AddInfo(List<TalentInvokeInfo> talents)
    {
        if (talents.Find(info => info.TalentType == typeof(EnergyReplenishment))?.TalentParameters.TryGetValue("Amount", out var amount) == true)
            Add("Ammo", Texts.GetText("MissionEndInfo.PerkEnergyReplenishment"), (int)amount!, "PerkEnergyReplenishment");
        if (_rescueesAlive > 0 && IsVictory)
            Add("SurvivorCapacity", GetLocalizedRescueeMessage(), _rescueesAlive);
        AddCompanions(talents);
        if (_player.LastCombatResults is not { } results)
            return;

        if (UnwrappedType == MissionType.Bait)
        {
            Score = results.Score;
            BaitHelpers.FindBaitByScore(
                Ged, Score, BaitHelpers.GetBaitTypeFromFlavorId(Ged, _mission.FlavorId), found => _baitByScore = found,
                error => World.Current.Log.Error(error));
            Add("StatWave", Texts.GetText("MissionEndInfo.Wave"), results.InfiniteModeWave);
        }

        Add("StatClip", Texts.GetText("MissionEndInfo.ShotsFired"), results.ShotsFired);
        if (IsAgainstRaiders || UnwrappedType == MissionType.Pvp)
        {
            Add("SafehouseGunToken_Icon", Texts.GetText("MissionEndInfo.HumansKilled"), results.HumansKilled);
            return;
        }

        Add("StatFireMode", Texts.GetText("MissionEndInfo.Headshots"), results.Headshots);
        Add("SafehouseGunToken_Icon", Texts.GetText("MissionEndInfo.RotlingsKilled"), results.RotlingsKilled);
    }

    private void AddCompanions(List<TalentInvokeInfo> talents)
    {
        foreach (var hero in _companionsIds.Take(IsAgainstRaiders ? _companionsIds.Count : 1).Select(id => _player.GetHero(id)).OfType<HeroModel>())
        {
            // Whoever is fit again while the player still reads would rest "for 0 s".
            var rests = hero.FatiguedUntilUtcUnixMs - _pipeline.Time >= SecondsOfReading * 1000 && (IsAgainstRaiders || ShowCompanionInfo);
            if (rests)
                MissionEndInfo.Add(new(_pipeline, _player, "StatHealth", GetLocalizedCompanionStatusMessage(hero.Id), hero.FatiguedUntilUtcUnixMs, hero.Id));
            if (IsAgainstRaiders || !rests)
                CreateTalentInvokeEndInfoForHero(hero, talents);
        }
    }

    private void Add(string icon, string message, long value, string? perkIcon = null) =>
        MissionEndInfo.Add(new(_pipeline, _player, icon, message, value, perkIcon: perkIcon));
}
