/*
 * Checks what the player owns and equips it through commands in the pipeline. Init must run before
 * Instance is read, and another Init replaces the helper along with its pipeline and player.
 * Weapons and throwables are looked up with FirstItem, by type and by a part of the id. The
 * methods that would add items or reset fatigue throw, so a player who lacks something ends the
 * test's setup with an exception.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Logging;

/// <summary>
/// Puts into the player's hands what he owns. No command of the game gives items or heals for a test: who needs them begins
/// with a prepared player.
/// </summary>
public sealed class TestItemHelper
{
    private static readonly ILog s_log = LogManager.GetLogger<TestItemHelper>();
    private static TestItemHelper? s_instance;

    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;

    private TestItemHelper(CommandPipeline pipeline, PlayerModel player) => (_pipeline, _player) = (pipeline, player);

    public static TestItemHelper Instance =>
        s_instance ?? throw new InvalidOperationException("TestItemHelper instance not initialised. Call TestItemHelper.Init(..) before using!");

    public static void Init(CommandPipeline pipeline, PlayerModel player)
    {
        s_log.Info(() => "TestItemHelper Init..");
        s_instance = new TestItemHelper(pipeline, player);
    }

    public void GiveItems(TestWeapon weapon, TestThrowable throwable, TestHero hero) => GiveItemIfMissing(weapon, throwable, hero);

    /// <summary>
    /// Does nothing for an item that the player has. The first missing one ends the call through
    /// GiveItem's exception, so those after it aren't checked.
    /// </summary>
    public void GiveItemIfMissing(params TestItem[] items)
    {
        foreach (var item in items.Where(item => item.Id != ItemId.None))
        {
            try
            {
                // Called only for its exception, which also comes when the player has nothing of
                // that type. An item counts as owned when some id contains this one.
                FirstItem(item.Type, item.Id);
            }
            catch (NoSuchItemException)
            {
                GiveItem(item.Id);
            }
        }
    }

    public void GiveItem(string id, int count = 1) => throw new InvalidOperationException("Unable to give. Debug commands not available.");

    public void GiveHighLevelDebugItems() => throw new InvalidOperationException("Unable to give. Debug commands not available.");

    public void ResetFatigues() => throw new InvalidOperationException("Unable to reset. Debug commands not available.");

    /// <summary>
    /// Each step skips "None" by itself. Any other hero ends in the exception of ResetFatigues,
    /// when the commands for weapon and throwable have already been sent.
    /// </summary>
    public void EquipItems(TestWeapon weapon, TestThrowable throwable, TestHero hero)
    {
        EquipWeapon(weapon.Id);
        EquipThrowable(throwable.Id);
        EquipCompanion(hero.Id);
    }

    /// <param name="idPart">The first weapon whose id contains it.</param>
    public void EquipWeapon(string idPart)
    {
        if (idPart == ItemId.None)
            return;
        s_log.Debug(() => $"Equip weapon: {idPart}");
        // The command gets the full id of the item found and not the part: "Her" becomes "Heron"
        // if that is the first match.
        _pipeline.ExecuteCommand(new EquipWeaponCommand(_player, FirstItem(ItemType.Weapon, idPart).Id!));
    }

    public void EquipThrowable(string idPart)
    {
        if (idPart == ItemId.None)
            return;
        s_log.Debug(() => $"Equip throwable: {idPart}");
        // What scripts call a throwable has the type Grenade in the inventory.
        _pipeline.ExecuteCommand(new EquipThrowableCommand(_player, FirstItem(ItemType.Grenade, idPart).Id!));
    }

    public void EquipCompanion(string idPart)
    {
        if (idPart == ItemId.None)
            return;
        s_log.Debug(() => $"Equip companion: {idPart}");
        // Throws, so only "None" gets through this method without an exception.
        ResetFatigues();
    }

    public ItemModel FirstItem(ItemType type, string idPart)
    {
        // Each string contains the empty one, so without this check an empty part would silently
        // pick the first item of the type.
        if (string.IsNullOrEmpty(idPart))
            throw new ArgumentException($"Cannot return item of type: '{type}'. The passed Id was null or empty.");
        // Upper and lower case must agree. If several ids contain the part, the first in the
        // inventory's filtered list wins, so a longer part is the surer choice.
        return FilterItems(_player, type).Find(item => item.Id!.Contains(idPart, StringComparison.Ordinal))
            ?? throw new NoSuchItemException("No items were found where Id contains: '{0}'", idPart);
    }

    public static List<ItemModel> FilterItems(PlayerModel player, ItemType type)
    {
        var ged = Ged.Instance ?? throw new InvalidOperationException("Cannot filter items. The GED instance is null");
        var items = player.FilterItemsWith(ged, type);
        // Never gives an empty list, so the message tells the two failures apart: nothing of that
        // type here, or no matching id in FirstItem.
        return items.Count > 0 ? items : throw new NoSuchItemException("No items of type: '{0}' were found on the player", type);
    }
}
