namespace Kobura.Game.Resources.Catalogues;

/// <summary>Something to wear: what the save game, menus and other players know by its key.</summary>
public sealed class JSONUniform
{
    public string key = "", name = "";

    /// <summary>The slot that it fills, one of <see cref="Foundation.AllStaticMemberVariable.CTYPES"/>; also its category.</summary>
    public string type = "";

    public int price = 1;

    /// <summary>The template that it is made of; empty for what is only a colour.</summary>
    public string textureLink = "";
}
