namespace Kobura.Stage.Audio;

/// <summary>Groups of sounds with a volume of their own. For a group within another, such as "music/songs", both volumes apply.</summary>
internal static class SoundGroup
{
    /// <summary>Songs and all sounds of menus.</summary>
    public const string Music = "music";
    public const string Songs = "music/songs";

    public const string Voices = "effects/voices";

    public const string Ambience = "effects/beds";
    public const string Bells = "effects/bells";
}
