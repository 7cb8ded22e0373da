namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A command after which the client's and the backend's copies of a model are compared.</summary>
public interface IDesyncCheckingCommand
{
    Model GetModelForDesyncCheck();
}
