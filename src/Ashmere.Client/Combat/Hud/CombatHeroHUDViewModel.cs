namespace Ashmere.Combat;

using Ashmere.Model.Combat;

public sealed class CombatHeroHUDViewModel(
    CombatHeroModel hero, PlayerModel player, IPausableTimeProvider timeProvider, Action<CombatHeroModel> onHealClicked, Action<CombatHeroModel> onChargeClicked,
    Action<CombatHeroModel> onMeleeSendClicked)
    : ViewModelBase
{
    public const string HealItem = "ConsumableStaminaRegainSingle";

    private readonly ItemModel? _healItem = player.GetItem(HealItem);

    public bool IsAnimating { get; set; }

    public Sprite? Portrait { get; } = SpriteDefinitions.Instance.GetPortrait(hero.Id);

    public Sprite? HealIcon { get; } = SpriteDefinitions.Instance.GetIcon(HealItem);

    public int Rarity => (int)hero.Rarity;

    public bool ShowHealButton => !IsAnimating && CanBeHealed(hero, _healItem);

    public bool ShowMeleeSendButton => !IsAnimating && CanBeSent(hero, timeProvider.GetTime());

    public bool ShowHeroHUD => hero.Health > 0 || IsAnimating;

    public string HealItemCount => (_healItem?.Amount ?? 0).ToString();

    /// <summary>Once in a fight, and not too late.</summary>
    public static bool CanBeHealed(CombatHeroModel hero, ItemModel? soup) =>
        hero is { IsAlive: true, HasBeenHealed: false } && hero.Health <= hero.MaxHealth / 2 && soup is { Amount: > 0 };

    /// <summary>Somebody without a gun waits behind his cover, and can go sooner.</summary>
    public static bool CanBeSent(CombatHeroModel hero, long now) => hero is { IsAlive: true, IsMelee: true } && hero.IsInCover(now);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Heal" when CanBeHealed(hero, _healItem):
                onHealClicked(hero);
                break;
            case "Charge":
                onChargeClicked(hero);
                break;
            case "MeleeSend":
                onMeleeSendClicked(hero);
                break;
        }
    }
}
