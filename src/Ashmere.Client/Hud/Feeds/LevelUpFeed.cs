namespace Ashmere.UX;

/// <summary>Shows what a new level opens, some of it at a time. The templates hold all of it.</summary>
public sealed class LevelUpFeed : MessageFeed
{
    public required DefaultMessage CardUnlockSkin { get; set; }
    public required DefaultMessage FeatureUnlockSkin { get; set; }

    public void PostUnlockedCards(int firstCard, int cards, MessageType type) => Post(type, CardUnlockSkin, firstCard, cards);

    public void PostUnlockedFeatures(int firstCard, int cards, MessageType type) => Post(type, FeatureUnlockSkin, firstCard, cards);

    private void Post(MessageType type, DefaultMessage skin, int first, int count)
    {
        var message = GetMessage(type, skin);
        var things = message.Badge!.Transform;
        // The others were made from the first child.
        for (var i = 1; i < things.Children.Count; i++)
            things.Children[i].Owner.Active = first < i && i <= first + count;
        message.ContentUpdated();
        Post(message);
    }
}
