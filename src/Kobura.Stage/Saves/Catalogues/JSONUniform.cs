namespace Kobura.Stage.Saves;

/// <summary>Something to wear, from the catalogue.</summary>
public sealed class JSONUniform
{
    public string key = "", name = "";

    /// <summary>Name of the <see cref="OutfitSlot"/> that it fills.</summary>
    public string type = "";

    public int price = 1;

    /// <summary>The item's model, such as "accessories/hat"; empty for items without one, such as eye colours.</summary>
    public string textureLink = "";

    /// <summary>The item's colour until the player dyes it, as "#C9483F"; empty for the colours of its model.</summary>
    public string color = "";

    /// <summary><c>quest</c> names the quest that unlocks the item; empty for none.</summary>
    public string quest = "", power = "";

    /// <summary>For the parts of small avatars, see <see cref="JSONMimzu.SmartCustomization"/>.</summary>
    public string vwType = "", node = "", textureSelected = "", shopDlTexture = "";

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
