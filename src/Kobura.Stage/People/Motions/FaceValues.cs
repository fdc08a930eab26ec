namespace Kobura.Stage.People;

/// <summary>
/// The names under which movements tell a face what to show, each from 0 to 1. A face reads them from its person's
/// animator (<see cref="Engine.Animator.Value"/>).
/// </summary>
public static class FaceValues
{
    public const string Smile = "smile";
    public const string Sad = "sad";
    public const string Angry = "angry";
    public const string Surprised = "surprised";
    public const string Shy = "shy";

    /// <summary>How far the mouth is open.</summary>
    public const string Mouth = "mouth";

    /// <summary>How far the eyes are closed, in addition to blinking.</summary>
    public const string EyesClosed = "eyes";

    /// <summary>Whether the right eye closes alone.</summary>
    public const string Wink = "wink";

    public const string Dizzy = "dizzy";

    public static readonly IReadOnlyList<string> All = [Smile, Sad, Angry, Surprised, Shy, Mouth, EyesClosed, Wink, Dizzy];
}
