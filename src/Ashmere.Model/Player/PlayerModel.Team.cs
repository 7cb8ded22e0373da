namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class PlayerModel
{
    public void EquipRandomWeapon(Ged ged, RandomModel random) => EquipRandomItem(ged, random, ItemType.Weapon);

    public void EquipRandomCompanion(Ged ged, RandomModel random) => EquipRandomItem(ged, random, ItemType.Hero);

    /// <summary>Equips nothing when the player has no such item.</summary>
    public void EquipRandomItem(Ged ged, RandomModel random, ItemType itemType)
    {
        if (itemType is not (ItemType.Weapon or ItemType.Hero))
            throw new NotImplementedException();

        var candidates = GetItemIdsOfType(ged, itemType);
        var id = candidates.Count == 0 ? "" : random.GetRandomElement(candidates, false);
        if (itemType == ItemType.Weapon)
            CurrentWeaponId = id;
        else
            CurrentCompanionId = id;
    }

    /// <summary>Fills the attack team with heroes that aren't in it, up to its full size.</summary>
    public void TopUpAttackTeamWithRandoms(Ged ged, RandomModel random, int maximumAdditionCount)
    {
        var candidates = GetItemIdsOfType(ged, ItemType.Hero);
        candidates.RemoveAll(AttackTeam.Contains);
        var requiredSize = ged.GetConfig<int>("RequiredAttackTeamSize");
        for (; AttackTeam.Count < requiredSize && maximumAdditionCount != 0 && candidates.Count > 0; maximumAdditionCount--)
            AttackTeam.Add(random.GetRandomElement(candidates, true));
    }

    public void ChangeWeapon(string newWeaponId) => CurrentWeaponId = newWeaponId;

    public void ChangeCompanion(string newCompanionId) => CurrentCompanionId = newCompanionId;

    private List<string> GetItemIdsOfType(Ged ged, ItemType itemType) =>
        [.. Inventory.Where(item => ged.Get<Item>(item.Id).Type == itemType).Select(item => item.Id).Distinct()];
}
