namespace Ashmere.UX.ViewModel;

using System.Globalization;
using Ashmere.Model.Combat;

/// <summary>What the card is good at, and how much better the next level is.</summary>
public partial class ItemViewModel
{
    private Upgrade? _upgrade;

    public List<ItemStats> Stats { get; private set; } = [];

    /// <summary>The same, and first the power, by which cards of all kinds are compared.</summary>
    public List<ItemStats> StatsWithPower { get; private set; } = [];

    public HashSet<string> EmphasizedStatNames { get; set; } = ["Power"];
    public List<ItemStats> EmphasizedStats => Stats.FindAll(stat => EmphasizedStatNames.Contains(stat.Name));
    public List<ItemStats> NonEmphasizedStats => Stats.FindAll(stat => !EmphasizedStatNames.Contains(stat.Name));
    public bool HasEmphasizedStats => Stats.Exists(stat => EmphasizedStatNames.Contains(stat.Name));
    public string UseCost => AmmoCost < 1 ? "" : AmmoCost.ToString(CultureInfo.InvariantCulture);
    public int AmmoCost => WeaponDef?.AmmoCost ?? 0;
    public bool AmmoCostVisible => WeaponDef != null;

    public void CreateStats()
    {
        Stats = [];
        _upgrade = FindUpgrade(Rarity, Item.Level + 1);
        switch (ItemDef.Type)
        {
            case ItemType.Weapon:
                var weapon = WeaponDef ?? throw new InvalidOperationException("Weapon definition required but not found for " + Id);
                float damage = GetWeaponDamage(0), charged = GetWeaponChargedDamage(0);
                Add("Damage", Range(Whole(damage), Whole(charged)), () => Range(Gain(damage, GetWeaponDamage(1)), Gain(charged, GetWeaponChargedDamage(1))));
                string Range(string quick, string drawn) => charged == 0 || drawn == quick ? quick : $"{quick}-{drawn}";
                // As it is in the player's hand.
                var learnt = _player.CreateWeapon(weapon);
                Stats[0].Times = learnt.BulletsPerShot > 1 ? $"×{learnt.BulletsPerShot}" : "";
                Add("Clip", learnt.ClipSize.ToString(CultureInfo.InvariantCulture));
                Add("Reload", ((float)learnt.ReloadTime).ToString("0.#", Localization.Instance.Culture));
                Add("FireMode", GetText($"FireMode.{weapon.FireMode}"));
                // What is thrown has no clip, and nobody loads it.
                if (weapon.WeaponClass == Model.Content.WeaponClass.Melee)
                    (Stats[1].TextId, Stats[2].TextId) = ("Melee.Clip", "Melee.Reload");
                // A quick weapon does little damage with each shot, and is none the weaker for it.
                Stats[^1].Times = weapon.FireMode == FireMode.Auto ? GetText("Stat.PerSecond", MathF.Round(1 / (float)learnt.RateOfFire)) : "";
                break;
            case ItemType.Hero:
                float strength = (float)DamageHelpers.GetHeroDamage(Item, Ged, 0), health = (float)DamageHelpers.GetHeroHealth(Item, Ged, 0);
                Stats.Add(CreatePowerStat());
                Add("Damage", Whole(strength), () => Gain(strength, (float)DamageHelpers.GetHeroDamage(Item, Ged, 1)));
                Add("Health", Whole(health), () => Gain(health, (float)DamageHelpers.GetHeroHealth(Item, Ged, 1)));
                break;
            case ItemType.Perk:
                var value = GetDisplayValue(Id, Item.Level, Ged);
                Add(Id, PerkText(value), () => PerkText(GetDisplayValue(Id, Item.Level + 1, Ged) - value), "StatPerk");
                break;
        }

        StatsWithPower = ItemDef.Type == ItemType.Weapon ? [CreatePowerStat(), .. Stats] : Stats;
    }

    public float GetDisplayValue(string perkId, int level, Ged ged)
    {
        var perk = ged.Find<Perk>(perkId) ?? throw new InvalidOperationException($"Perk not found for id {perkId}");
        if (perk.PerkType != "Talent")
            return PerkHelpers.GetPower(perkId, level, ged);
        return _player.CurrentPerkTalents.Find(talent => talent.Definition.Id == perk.AffectsValue)?.GetPerkTalentDisplayValue(perk, level, ged) ?? 0;
    }

    public float GetWeaponDamage(int additionalLevels) => WeaponDef == null
        ? 0
        : (float)WeaponDef.BulletDamageMultiplier
            * (float)PowerCurveHelpers.GetStat(Item.Level + additionalLevels, Rarity, Ged, ItemDef.CustomStartPower, ItemDef.CustomStartPowerNormalizationLevel);

    public float GetWeaponChargedDamage(int additionalLevels) =>
        WeaponDef == null ? 0 : GetWeaponDamage(additionalLevels) * (float)WeaponDef.ChargedDamageMultiplier;

    private static string Whole(float value) => value.ToString("#,0", Localization.Instance.Culture);

    /// <summary>Between the numbers as they are shown, so that nobody is promised what he won't see.</summary>
    private static string Gain(float from, float to) => Whole(Rounded(to) - Rounded(from));

    private static float Rounded(float value) => MathF.Round(value, MidpointRounding.AwayFromZero);

    private int GetPower(int additionalLevels) => PowerCurveHelpers.GetPowerDisplayValue(Item.Level + additionalLevels, ItemDef, Ged);

    private string PerkText(float value)
    {
        var text = TagHelpers.FitsTag(ItemDef.Tags, "DisplayPerkPowerAsDurationInSeconds")
            ? (MathF.Round(value) / 1000).ToString("0.##", Localization.Instance.Culture)
            : Whole(value);
        return TagHelpers.FitsTag(ItemDef.Tags, "DisplayPerkPowerWithPercent") ? text + GetText("Percent") : text;
    }

    private void Add(string name, string value, Func<string>? gain = null, string? icon = null) => Stats.Add(Create(name, value, gain, icon));

    private ItemStats CreatePowerStat() => Create("Power", Whole(GetPower(0)), () => Gain(GetPower(0), GetPower(1)));

    /// <summary>The gain shows once the player could have it.</summary>
    private ItemStats Create(string name, string value, Func<string>? gain, string? icon = null)
    {
        var upgradeable = UpgradeProgress >= 1 && InInventory && _upgrade != null;
        return new ItemStats(name, value, gain != null && upgradeable ? "+" + gain() : null, upgradeable, icon) { IsEmphasized = EmphasizedStatNames.Contains(name) };
    }

    public sealed class ItemStats(string name, string value, string? upgradedValue, bool showUpgrade, string? overrideSpriteId = null)
    {
        public string Name { get; } = name;
        public string Value { get; } = value;

        /// <summary>What it was before an upgrade.</summary>
        public string? FormerValue { get; set; }

        /// <summary>What an upgrade has just added; null at other times.</summary>
        public string? Gained { get; set; }

        public bool HasGained => Gained != null;

        public (string? From, string To) Growth => (FormerValue, Value);

        /// <summary>How often: a shotgun has many pellets, others many shots a second.</summary>
        public string Times { get; set; } = "";

        public string Label => $"{Localization.Instance.GetText(TextId)} {Times}".TrimEnd();

        /// <summary>Names the stat; those of perks have no names of their own.</summary>
        public string TextId { get; set; } = overrideSpriteId == null ? $"Stat.{name}" : "Stat.Effect";

        public string? UpgradedValue { get; } = showUpgrade ? upgradedValue : null;
        public Sprite? Icon { get; } = SpriteDefinitions.Instance.Get(overrideSpriteId ?? $"Stat{name}");
        public bool IsEmphasized { get; init; }
        public bool HasUpgrade => UpgradedValue != null;
    }
}
