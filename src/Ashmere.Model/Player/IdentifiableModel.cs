/*
 * Adds a text id to the SDK's Model for classes that derive from it.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public class IdentifiableModel : Model
{
    public string Id = null!;
}
