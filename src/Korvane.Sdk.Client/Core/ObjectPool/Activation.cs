namespace ObjectPool;

/// <summary>What happens to an instance after it was handed out.</summary>
public enum Activation
{
    /// <summary>It stays off; the caller switches it on.</summary>
    KeepDisabled = 0,

    /// <summary>It comes on soon if the template's own switch is on.</summary>
    TemplateState = 1,

    /// <summary>It comes on soon.</summary>
    ActivateSelf = 2,
}
