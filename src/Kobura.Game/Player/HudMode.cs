namespace Kobura.Game.Player;

/// <summary>What the heads-up display shows of itself.</summary>
public enum HudMode
{
    /// <summary>The avatar is seen from behind.</summary>
    Walking,

    /// <summary>The player looks through the avatar's eyes and aims with a crosshair.</summary>
    FirstPerson,

    /// <summary>The player looks at the phone, which shows what its keys do.</summary>
    Phone,

    /// <summary>Nothing, for pictures and scenes that play by themselves.</summary>
    Hidden,
}
