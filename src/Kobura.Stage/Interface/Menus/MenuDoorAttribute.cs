namespace Kobura.Stage.Interface;

/// <summary>Adds a screen to the start menu, or to the entries behind "More".</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MenuDoorAttribute(string title, string icon, string caption = "") : Attribute
{
    public string Title { get; } = title;

    public string Icon { get; } = icon;

    public string Caption { get; } = caption;

    public int Order { get; init; }

    public MenuGroup Group { get; init; } = MenuGroup.Game;

    public bool IsInStartMenu { get; init; }

    public bool IsForTallAvatars { get; init; }

    public bool IsForAdmins { get; init; }

    public bool IsForModerators { get; init; }
}
