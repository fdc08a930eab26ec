namespace Kobura.Stage.Saves;

/// <summary>What menus tell of a toy that squirts or throws.</summary>
public sealed class ToyWeapon
{
    public string key = "", name = "", throws = "", description = "";

    /// <summary>Shots until it is empty.</summary>
    public int ammo;
}
