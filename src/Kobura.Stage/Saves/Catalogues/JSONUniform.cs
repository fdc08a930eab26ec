namespace Kobura.Stage.Saves;

/// <summary>Something to wear, from the catalogue.</summary>
public sealed class JSONUniform
{
    public string key = "", name = "";

    /// <summary>The slot that it fills, the name of an <see cref="Saves.OutfitSlot"/>; also its category.</summary>
    public string type = "";

    public int price = 1;

    /// <summary>The template that it is made of; empty for what is only a colour.</summary>
    public string textureLink = "";

    /// <summary>The item's colour until the player dyes it, as "#C9483F"; empty for the colours of its model.</summary>
    public string color = "";

    /// <summary>A quest that unlocks it, and what menus tell of its power.</summary>
    public string quest = "", power = "";

    /// <summary>For avatars that are put together from parts: body type, bone, textures, and place, turn and size on the bone.</summary>
    public string vwType = "", node = "", textureSelected = "", shopDlTexture = "";

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
