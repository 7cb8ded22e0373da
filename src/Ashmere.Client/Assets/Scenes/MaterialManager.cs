namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>Has one copy of each material, by its name, for all who change it together.</summary>
public sealed class MaterialManager : SingletonComponent<MaterialManager>
{
    private readonly Dictionary<string, Material> _materials = [];

    public Material GetMaterial(Material material)
    {
        if (!_materials.TryGetValue(material.Name, out var shared))
            _materials.Add(material.Name, shared = material.Copy());

        return shared;
    }
}
