namespace Ashmere.Model;

public sealed class QuestsCategoryData
{
    public List<QuestsProgressModel> QuestsProgress = [];

    /// <summary>-1 for never.</summary>
    public long ExpiryTime = -1;

    public string UIName = "";
}
