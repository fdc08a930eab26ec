namespace Kobura.Stage.Interface;

/// <summary>Has a screen stand in the start menu, or behind "More" there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MenuDoorAttribute(string title, string icon, string caption = "") : Attribute
{
    public string Title { get; } = title;

    public string Icon { get; } = icon;

    public string Caption { get; } = caption;

    /// <summary>The lower stand higher.</summary>
    public int Order { get; init; }

    /// <summary>Its heading behind "More".</summary>
    public MenuGroup Group { get; init; } = MenuGroup.Game;

    /// <summary>True if it stands in the start menu itself.</summary>
    public bool IsFirst { get; init; }

    /// <summary>The editions with small avatars don't have it: what it offers doesn't fit them.</summary>
    public bool IsForTall { get; init; }

    public bool IsForAdmins { get; init; }

    /// <summary>Moderators and administrators see it.</summary>
    public bool IsForModerators { get; init; }
}
