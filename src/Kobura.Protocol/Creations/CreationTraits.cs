namespace Kobura.Protocol.Creations;

[Flags]
public enum CreationTraits
{
    None = 0,

    /// <summary>Other players see the creation where it is used, but lists don't show it.</summary>
    Unlisted = 1,

    Reusable = 2,

    /// <summary>Moderators have approved the creation, but lists show it last.</summary>
    Plain = 4,
}
