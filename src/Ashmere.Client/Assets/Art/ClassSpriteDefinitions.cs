/*
 * Looks up a weapon class's icon by exact name, falling back to the default when the entry or its
 * icon is missing.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>The signs of the weapon classes.</summary>
public sealed class ClassSpriteDefinitions : AssetHolder<ClassSpriteDefinitions>
{
    public Sprite? DefaultSprite { get; set; }
    public List<ClassSprite> Sprites { get; set; } = [];

    public Sprite? Get(string id) => Sprites.Find(sprite => sprite.Name == id)?.Icon ?? DefaultSprite;
}

public sealed record ClassSprite(string Name, Sprite? Icon);
