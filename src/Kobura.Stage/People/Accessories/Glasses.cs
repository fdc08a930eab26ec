/*
 * Makes round and square glasses worn on the Head bone. Both templates share one mesh routine and
 * differ in the squareness number and the frame colour. Rims, side arms and bridge are tubes
 * gathered in one surface, and points that lie on the face go through OnFace.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Glasses
{
    [Template("accessories/glasses")]
    public static void Build(SceneObject it) => it.Add(new WornPiece { Bone = "Head", Model = static () => Model(2f), Material = Frame("#5A3A44") });

    [Template("accessories/glasses-square")]
    public static void BuildSquare(SceneObject it) => it.Add(new WornPiece { Bone = "Head", Model = static () => Model(4f), Material = Frame("#3B4A78") });

    private static Material Frame(string color) => new("glasses") { Tint = Color.FromHex(color), Gloss = 0.6f };

    /// <param name="square">2 for round lenses, more for square ones.</param>
    private static Mesh Model(float square)
    {
        var frame = new Surface();
        foreach (float side in new[] { 1f, -1f })
        {
            var rim = new Vector3[24];
            for (int i = 0; i < rim.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
                // Distance to a superellipse: 2 gives 1 at each angle, a plain ellipse, while 4 at
                // 45 degrees gives about 1.19 and pushes the corners out. The factor 2.6 / (square
                // + 0.6) leaves the height whole for 2 and cuts it to about 0.57 for 4.
                float far = MathF.Pow(MathF.Pow(MathF.Abs(sin), square) + MathF.Pow(MathF.Abs(cos), square), -1f / square);
                rim[i] = OnFace((0.070f + (cos * far * 0.0475f)) * side, 1.158f + (sin * far * 0.0455f * (2.6f / (square + 0.6f))), 0.016f);
            }

            Tube.AddTo(frame, rim, 0.0028f, 6, Color.White, closed: true);
            // The last two points are already relative to the head bone, so they skip OnFace.
            Tube.AddTo(frame, [OnFace(0.117f * side, 1.165f, 0.016f), new(0.172f * side, 0.160f, 0.075f), new(0.186f * side, 0.163f, -0.01f)], 0.0026f, 6, Color.White);
        }

        Tube.AddTo(frame, [OnFace(0.023f, 1.165f, 0.016f), OnFace(0f, 1.172f, 0.018f), OnFace(-0.023f, 1.165f, 0.016f)], 0.0026f, 6, Color.White);
        return frame.ToMesh("glasses");
    }

    private static Vector3 OnFace(float x, float y, float before)
    {
        var (p, n) = Head.FaceAt(x, y);
        return p + (n * before) - HairModel.HeadBone;
    }
}
