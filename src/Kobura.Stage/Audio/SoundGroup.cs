namespace Kobura.Stage.Audio;

/// <summary>Groups of sounds with a volume of their own. One within another, as "music/songs", has the volume of both.</summary>
internal static class SoundGroup
{
    /// <summary>Songs and all sounds of the interface.</summary>
    public const string Music = "music";
    public const string Songs = "music/songs";

    /// <summary>What people say.</summary>
    public const string Voices = "effects/voices";

    /// <summary>What a land sounds like by itself.</summary>
    public const string Beds = "effects/beds";
    public const string Bells = "effects/bells";
}
