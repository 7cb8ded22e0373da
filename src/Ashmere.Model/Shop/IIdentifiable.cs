namespace Ashmere.Model;

/// <summary>A record of the shop that is found by its id.</summary>
public interface IIdentifiable
{
    string Id { get; }
}
