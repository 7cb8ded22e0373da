namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>What a player bought and unlocked in the shop. Stored apart from the player.</summary>
public sealed partial class ShopModel : Model
{
    /// <summary>One for each product that was unlocked or bought.</summary>
    public List<ShopItemModel> ItemDatas = [];

    public RandomModel? ShopGachaRandom;
}
