namespace Kobura.Protocol.Creations;

/// <summary>What holds for something that a player made, besides who can see it.</summary>
[Flags]
public enum CreationTraits
{
    None = 0,

    /// <summary>Others see it where it is used, but find it in no list.</summary>
    Unlisted = 1,

    /// <summary>Others may make something of their own from it.</summary>
    Reusable = 2,

    /// <summary>Moderators let it pass, but lists have it last.</summary>
    Plain = 4,
}
