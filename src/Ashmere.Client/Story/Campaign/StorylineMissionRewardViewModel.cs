using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.UX.Popup;

public sealed record StorylineMissionRewardViewModel(ItemModel Item)
{
    public string Name => StorylineLocalization.GetChapterRewardItemName(Item);

    public string Amount => StorylineLocalization.GetChapterRewardItemAmountText(Item);

    public Sprite? Icon => SpriteDefinitions.Instance.Get(Item.Id);
}
