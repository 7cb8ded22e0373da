/*
 * Draws after a victory whether its ammunition amount is added to the player's stock, then reports
 * that amount as the perk's effect.
 */
namespace Ashmere.Model;

/// <summary>A victory may give back its ammunition.</summary>
public sealed class EnergyReplenishment : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnEnergyReplenishment.Subscribe(this, victory =>
        {
            // An amount below 1 ends this before the draw, whereas a missing ammo item is noticed
            // after it.
            if (victory.Amount < 1
                || victory.Random.Next(0, 100) >= GetChancePercentage() * 100
                || victory.Player.GetItem(CurrencyHelpers.Ammo) is not { } ammo)
                return;
            ammo.AddAmount(victory.Amount);
            OnPerkTriggered(new(GetType(), new() { ["Amount"] = victory.Amount }));
        });
}
