using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>The fingers of the right hand, which lies along X from the wrist with the palm down and the thumb in front.</summary>
internal static class Fingers
{
    public const float SecondJointShare = 0.42f, ThirdJointShare = 0.74f;

    private const float WristToKnucklesMetres = 0.046f;

    private const float FingerDistanceMetres = 0.0119f;

    private const float FirstFingerZ = 0.0176f;

    public static readonly string[] Names = ["Index", "Middle", "Ring", "Pinky"];

    public static readonly Vector3[] Thumb =
        [new(0.011f, -0.003f, 0.014f), new(0.025f, -0.0075f, 0.0290f), new(0.036f, -0.0105f, 0.0385f), new(0.046f, -0.0130f, 0.0455f)];

    private static readonly float[] Lengths = [0.040f, 0.045f, 0.041f, 0.032f];

    public static IReadOnlyList<(string Name, string Parent, Vector3 Offset)> Bones { get; } =
    [
        .. Row("Thumb", Thumb[0], Thumb[1], Thumb[2]),
        .. Names.SelectMany(static (name, i) => Row(name, On(i, 0f), On(i, SecondJointShare), On(i, ThirdJointShare))),
    ];

    /// <param name="along">0 at the knuckle, 1 at the tip.</param>
    public static Vector3 On(int finger, float along) => new(WristToKnucklesMetres + (Lengths[finger] * along), 0f, FirstFingerZ - (finger * FingerDistanceMetres));

    /// <param name="along">0 at the thumb's last joint, 1 at its tip.</param>
    public static Vector3 OnThumb(float along) => Vector3.Lerp(Thumb[2], Thumb[3], along);

    public static int FingerAt(float z) => Math.Clamp((int)MathF.Round((FirstFingerZ - z) / FingerDistanceMetres), 0, Names.Length - 1);

    private static (string, string, Vector3)[] Row(string name, Vector3 first, Vector3 second, Vector3 third) =>
        [($"Hand{name}1", "Hand", first), ($"Hand{name}2", $"Hand{name}1", second - first), ($"Hand{name}3", $"Hand{name}2", third - second)];
}
