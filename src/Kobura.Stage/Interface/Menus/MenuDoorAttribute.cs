namespace Kobura.Stage.Interface;

/// <summary>Adds a screen to the start menu, or to the entries behind "More".</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MenuDoorAttribute(string title, string icon, string caption = "") : Attribute
{
    public string Title { get; } = title;

    public string Icon { get; } = icon;

    public string Caption { get; } = caption;

    /// <summary>Position of the entry; lower numbers come first.</summary>
    public int Order { get; init; }

    /// <summary>Heading of the entry behind "More".</summary>
    public MenuGroup Group { get; init; } = MenuGroup.Game;

    /// <summary>Whether the entry is in the start menu itself.</summary>
    public bool IsFirst { get; init; }

    /// <summary>Whether the editions with small avatars leave the entry out.</summary>
    public bool IsForTall { get; init; }

    public bool IsForAdmins { get; init; }

    /// <summary>Whether only moderators and administrators see the entry.</summary>
    public bool IsForModerators { get; init; }
}
