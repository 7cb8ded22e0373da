namespace Ashmere.Model;

/// <summary>A numbered object that no model reference points to.</summary>
public class IdentifiableObject
{
    public string Id = null!;

    public long RefId { get; set; }
}
