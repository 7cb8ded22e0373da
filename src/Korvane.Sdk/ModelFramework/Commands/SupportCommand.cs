namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>A command that customer support issues.</summary>
public class SupportCommand : TrustedCommand, ISupportCommand
{
    /// <summary>The id of the support action.</summary>
    public Guid Id;

    /// <summary>Takes references to the models that the command will change.</summary>
    public virtual void SetModelRefs(ModelManager modelManager)
    {
    }
}
