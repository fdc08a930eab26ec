/*
 * Keeps the table of named expressions and picks one from a person's movement values. Of takes the
 * strongest mood from Moods, looks it up with Find, then lets mouth opening, a wink and closed
 * eyes change a copy; the shared entries stay as they are.
 */
using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>What a named expression does to eyes, brows and mouth; the numbers are those of <see cref="EyeLook"/> and <see cref="EyeState"/>.</summary>
/// <param name="Gaze">Where the eyes look; null if they follow their target.</param>
internal sealed record Expression(Mouth Mouth, float Open = 1f, Lids Lids = Lids.Calm, float BrowLift = 0f, float BrowTilt = 0f, float Blush = 0.8f, Vector2? Gaze = null)
{
    /// <summary>
    /// Must stand before Named, which uses it: static fields are set in the order of the text.
    /// </summary>
    public static readonly Expression Neutral = new(Mouth.Smile);

    private static readonly (string Value, string Expression)[] Moods =
    [
        (FaceValues.Smile, "smile"), (FaceValues.Sad, "sad"), (FaceValues.Angry, "angry"), (FaceValues.Surprised, "surprised"),
        (FaceValues.Shy, "shy"), (FaceValues.Dizzy, "dizzy"),
    ];

    private static readonly Dictionary<string, Expression> Named = new()
    {
        ["neutral"] = Neutral,
        ["calm"] = new(Mouth.Calm),
        ["smile"] = new(Mouth.Smile, BrowLift: 0.3f, Blush: 1f),
        ["happy"] = new(Mouth.Open, BrowLift: 0.5f, Blush: 1f),
        ["laugh"] = new(Mouth.Laugh, 0f, Lids.Happy, 0.6f, 0f, 1.1f),
        ["surprised"] = new(Mouth.Round, 1.2f, BrowLift: 1f),
        ["sad"] = new(Mouth.Sad, 0.85f, BrowLift: 0.2f, BrowTilt: 1f, Blush: 0.5f, Gaze: new(0f, -1f)),
        ["angry"] = new(Mouth.Pout, 0.85f, BrowLift: -0.5f, BrowTilt: -1f),
        ["sleep"] = new(Mouth.Small, 0f),
        ["shy"] = new(Mouth.Wavy, 0.85f, BrowTilt: 0.7f, Blush: 2f, Gaze: new(-1f, -0.6f)),
        ["proud"] = new(Mouth.Grin, 0.8f, BrowLift: 0.7f, BrowTilt: -0.35f, Blush: 1f),
        ["dizzy"] = new(Mouth.Wavy, 0f, Lids.Tight, BrowTilt: 0.5f),
    };

    public static IEnumerable<string> Names => Named.Keys;

    public bool IsRightEyeClosed { get; init; }

    public static Expression? Find(string name) => Named.GetValueOrDefault(name);

    public static Expression Of(Func<string, float> value)
    {
        string strongest = "";
        // A mood counts above 0.4, and an equal one later in Moods doesn't replace an earlier one.
        // With smile at 0.5 and sad at 0.6, sad wins.
        float most = 0.4f;
        foreach (var (mood, name) in Moods)
        {
            if (value(mood) > most)
            {
                (most, strongest) = (value(mood), name);
            }
        }

        var shown = Find(strongest) ?? Neutral;
        float mouth = value(FaceValues.MouthOpening);
        if (mouth > 0.3f)
        {
            // A smile at 0.5 gives Open and at 0.65 Laugh; without a smile, 0.5 gives Small and
            // 0.8 Open. Up to 0.3 the expression keeps its own mouth.
            shown = shown with { Mouth = strongest == "smile" ? (mouth > 0.6f ? Mouth.Laugh : Mouth.Open) : mouth > 0.7f ? Mouth.Open : Mouth.Small };
        }

        if (value(FaceValues.RightWink) > 0.5f)
        {
            shown = shown with { IsRightEyeClosed = true, Lids = Lids.Happy };
        }

        // Comes last, so that closed eyes override how far the mood opens them.
        return value(FaceValues.EyesClosed) > 0.5f ? shown with { Open = 0f, Lids = strongest == "smile" ? Lids.Happy : shown.Lids } : shown;
    }
}
