using System.Numerics;

namespace Kobura.Game.Customization.People;

/// <summary>What a named expression does to eyes, brows and mouth; the numbers are those of <see cref="EyeState"/>.</summary>
/// <param name="Gaze">Where the eyes go by themselves; without it they follow their target.</param>
internal sealed record Expression(Mouth Mouth, float Open = 1f, Lids Lids = Lids.Calm, float BrowLift = 0f, float BrowTilt = 0f, float Blush = 0.8f, Vector2? Gaze = null)
{
    public static readonly Expression Neutral = new(Mouth.Smile);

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

    public static Expression? Find(string name) => Named.GetValueOrDefault(name);
}
