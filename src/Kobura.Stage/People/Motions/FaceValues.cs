/*
 * Holds the words by which movement rows set a facial value, as in "smile 1" or "eyes 0.5".
 */
namespace Kobura.Stage.People;

/// <summary>Names of values that go from 0 to 1.</summary>
public static class FaceValues
{
    public const string Smile = "smile";
    public const string Sad = "sad";
    public const string Angry = "angry";
    public const string Surprised = "surprised";
    public const string Shy = "shy";

    public const string MouthOpening = "mouth";

    public const string EyesClosed = "eyes";

    public const string RightWink = "wink";

    public const string Dizzy = "dizzy";

    /// <summary>
    /// Kept by hand: a constant added above is missing here until it is listed too.
    /// </summary>
    public static readonly IReadOnlyList<string> All = [Smile, Sad, Angry, Surprised, Shy, MouthOpening, EyesClosed, RightWink, Dizzy];
}
