/*
 * Registers small animals that sit on either shoulder, the left-hand satchel and a cat-shaped
 * backpack. The animals are built from simple shapes placed relative to Perch: Bird and Beast make
 * the shared body and face, and callbacks or later calls add what tells one kind from another.
 * Friend turns one builder into a right and a left entry. A colour set by Paint lasts until the
 * next one, so shapes that follow without a Paint depend on their place in the order.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class ShoulderThings
{
    /// <summary>
    /// The spot on the right shoulder, at positive x, that the animals' offsets start from and that
    /// they are enlarged about.
    /// </summary>
    private static readonly Vector3 Perch = new(0.142f, 0.938f, 0.002f);

    [CatalogueFamily("accessories-shoulders")]
    public static void AddTo(Catalogue catalogue)
    {
        Friend("chick", static m => Bird(m, "#FFD95E", "#F39A4B", comb: false));
        Friend("chicken", static m => Bird(m, "#FFFDF7", "#F39A4B", comb: true));
        Friend("duck", static m =>
        {
            Bird(m, "#FFF1B8", "#F39A4B", comb: false);
            // The flat ball reaches from 0.026 to 0.062 ahead, past the beak's end at 0.048, and
            // so turns the bird's beak into a broad bill.
            m.Paint("#F39A4B").Ball(Perch + new Vector3(0f, 0.062f, 0.044f), new Vector3(0.016f, 0.005f, 0.018f));
        });
        Friend("cow", static m => Beast(m, "#FFFDF7", "#F6C3C0", static m =>
        {
            // The patches are deliberately one-sided, so they stay out of EachSide; on the left
            // shoulder they change sides with the mirrored animal.
            m.Paint("#454A60").Ball(Perch + new Vector3(-0.016f, 0.072f, 0.020f), new Vector3(0.012f, 0.014f, 0.014f));
            m.Ball(Perch + new Vector3(0.020f, 0.026f, 0.004f), new Vector3(0.015f, 0.014f, 0.018f));
            EachSide(m, static (m, x) =>
            {
                m.Paint("#FFFDF7").Ball(Perch + new Vector3(x * 0.033f, 0.070f, 0.008f), new Vector3(0.013f, 0.007f, 0.008f));
                m.Paint("#DDBF93").Ball(Perch + new Vector3(x * 0.014f, 0.089f, 0.010f), new Vector3(0.005f, 0.009f, 0.005f));
            });
        }));
        Friend("pig", static m => Beast(m, "#F9B9C2", "#F08CA0", static m => EachSide(m, static (m, x) =>
            m.Paint("#F08CA0").Limb(
                Vector3.UnitZ, (Perch + new Vector3(x * 0.017f, 0.080f, 0.010f), 0.011f, 0.006f),
                (Perch + new Vector3(x * 0.026f, 0.098f, 0.014f), 0.002f, 0.003f)))));
        Friend("rabbit", static m => Beast(m, "#FFFDF7", "#FFFDF7", static m => EachSide(m, static (m, x) =>
        {
            m.Paint("#FFFDF7").Limb(
                Vector3.UnitZ, (Perch + new Vector3(x * 0.011f, 0.078f, 0.010f), 0.009f, 0.006f),
                (Perch + new Vector3(x * 0.015f, 0.112f, 0.006f), 0.010f, 0.006f), (Perch + new Vector3(x * 0.018f, 0.138f, 0f), 0f, 0f));
            // At height 0.112 the pink inner ear is centred 0.0055 ahead of the white one, which
            // keeps it visible from the front instead of buried.
            m.Paint("#F9C3CC").Limb(
                Vector3.UnitZ, (Perch + new Vector3(x * 0.012f, 0.088f, 0.015f), 0.004f, 0.003f),
                (Perch + new Vector3(x * 0.0155f, 0.112f, 0.0115f), 0.005f, 0.003f), (Perch + new Vector3(x * 0.017f, 0.128f, 0.006f), 0f, 0f));
        })));
        catalogue.AddTemplate("accessories/satchel-left", static it => it.Add(new WornPiece
        {
            Model = static () => Satchel.Model(mirrored: true),
            Material = new Material("satchel") { Gloss = 0.2f, Outline = 0.004f },
        }));
        catalogue.AddWorn("backpack-cat", "Spine3", CatBag, behind: 0.085f, more: static it => it.Add<BagSway>());

        // Make runs anew for each model, so the two entries share no Craft. Growth happens about
        // Perch and before mirroring, while the animal is still on the right shoulder; the other
        // way round, it would be scaled about a point on the opposite side.
        void Friend(string name, Action<Craft> make)
        {
            catalogue.AddWorn($"shoulder-{name}-right", "RightShoulder", m => m.Add(Make()));
            catalogue.AddWorn($"shoulder-{name}-left", "LeftShoulder", m => m.Add(Make().Mirrored()));

            Craft Make()
            {
                var friend = new Craft();
                make(friend);
                return friend.Grow(Perch, 1.3f);
            }
        }
    }

    /// <summary>
    /// Runs the builder with 1 and then -1 as the factor for x. Nothing is mirrored, so a builder
    /// must multiply its sideways offsets by that factor itself.
    /// </summary>
    private static void EachSide(Craft m, Action<Craft, float> half)
    {
        half(m, 1f);
        half(m, -1f);
    }

    /// <summary>
    /// The height and depth are offsets from Perch and must match the head they sit on. On the
    /// bird's head, of radius 0.027, the surface at the eye lies about 0.033 ahead, so 0.0335
    /// leaves the eye half sunk. The cheeks sit lower and 0.004 further back, following the curve.
    /// </summary>
    private static void Eyes(Craft m, float high, float ahead) => EachSide(m, (m, x) =>
    {
        m.Paint("#2D2C3A").Ball(Perch + new Vector3(x * 0.013f, high, ahead), new Vector3(0.0045f, 0.0055f, 0.003f));
        m.Paint("#F7A6B4").Ball(Perch + new Vector3(x * 0.020f, high - 0.010f, ahead - 0.004f), new Vector3(0.005f, 0.003f, 0.003f));
    });

    private static void Bird(Craft m, string plumage, string beak, bool comb)
    {
        m.Paint(plumage).Ball(Perch + new Vector3(0f, 0.024f, 0f), new Vector3(0.030f, 0.027f, 0.033f));
        m.Ball(Perch + new Vector3(0f, 0.064f, 0.010f), 0.027f);
        EachSide(m, static (m, x) => m.Ball(Perch + new Vector3(x * 0.029f, 0.026f, -0.004f), new Vector3(0.008f, 0.016f, 0.022f)));
        // The wings and this tail still use the plumage colour, so they must come before the
        // beak's paint.
        m.Limb(Vector3.UnitX, (Perch + new Vector3(0f, 0.028f, -0.022f), 0.016f), (Perch + new Vector3(0f, 0.046f, -0.046f), 0f));
        m.Paint(beak).Limb(Vector3.UnitY, (Perch + new Vector3(0f, 0.062f, 0.032f), 0.008f, 0.006f), (Perch + new Vector3(0f, 0.060f, 0.048f), 0.001f, 0.001f));
        Eyes(m, 0.070f, 0.0335f);
        if (comb)
        {
            m.Paint("#DB4A48").Ball(Perch + new Vector3(0f, 0.092f, 0.016f), 0.007f)
                .Ball(Perch + new Vector3(0f, 0.094f, 0.005f), 0.008f).Ball(Perch + new Vector3(0f, 0.090f, -0.006f), 0.007f);
            // The wattle takes its red from the comb's paint just before.
            m.Ball(Perch + new Vector3(0f, 0.050f, 0.038f), new Vector3(0.004f, 0.007f, 0.004f));
        }
    }

    /// <summary>
    /// The coat colour covers body, head and feet, so those come before the snout. The callback
    /// runs last and can lay ears, horns or patches over the finished head; it has to set its own
    /// paint, because the eyes leave theirs in force.
    /// </summary>
    private static void Beast(Craft m, string coat, string snout, Action<Craft> more)
    {
        m.Paint(coat).Ball(Perch + new Vector3(0f, 0.024f, 0f), new Vector3(0.029f, 0.027f, 0.034f));
        m.Ball(Perch + new Vector3(0f, 0.062f, 0.014f), new Vector3(0.028f, 0.025f, 0.025f));
        EachSide(m, static (m, x) => m.Ball(Perch + new Vector3(x * 0.015f, 0.005f, 0.028f), new Vector3(0.009f, 0.008f, 0.012f)));
        m.Paint(snout).Ball(Perch + new Vector3(0f, 0.054f, 0.036f), new Vector3(0.013f, 0.009f, 0.007f));
        // The nostrils are centred at 0.0425, just short of the snout's front at 0.036 + 0.007 =
        // 0.043, so they stand out slightly.
        EachSide(m, static (m, x) => m.Paint("#8A5A4C").Ball(Perch + new Vector3(x * 0.005f, 0.055f, 0.0425f), 0.0022f));
        Eyes(m, 0.068f, 0.037f);
        more(m);
    }

    /// <summary>
    /// Uses places on the body directly, not offsets from Perch. The face is on the side away from
    /// the wearer's back: at the eyes the bag's surface lies near z = -0.209, which is where they
    /// are centred.
    /// </summary>
    private static void CatBag(Craft m)
    {
        m.Dye().Ball(new(0f, 0.775f, -0.152f), new Vector3(0.112f, 0.104f, 0.062f));
        m.Both(static half =>
        {
            half.Dye().Limb(Vector3.UnitZ, (new(0.058f, 0.855f, -0.152f), 0.034f, 0.018f), (new(0.082f, 0.905f, -0.152f), 0.004f, 0.005f), (new(0.083f, 0.907f, -0.152f), 0f, 0f));
            half.Paint("#2D2C3A").Ball(new(0.042f, 0.790f, -0.209f), new Vector3(0.009f, 0.012f, 0.006f));
            half.Paint("#F7A6B4").Ball(new(0.062f, 0.764f, -0.202f), new Vector3(0.013f, 0.008f, 0.005f));
            // Each strap runs from the top of the bag over the shoulder, down the chest and back
            // under the arm.
            half.Dye(0.8f).Cord(
                0.0095f, false, new(0.062f, 0.875f, -0.105f), new(0.068f, 0.950f, -0.062f), new(0.072f, 0.972f, 0f), new(0.074f, 0.945f, 0.058f),
                new(0.078f, 0.880f, 0.094f), new(0.084f, 0.800f, 0.100f), new(0.106f, 0.740f, 0.068f), new(0.134f, 0.705f, 0f), new(0.100f, 0.700f, -0.110f));
        });
        // The mouth crosses the middle, so it is drawn whole and outside Both, with its points
        // mirrored by hand.
        m.Paint("#2D2C3A").Cord(
            0.003f, false, new(-0.018f, 0.766f, -0.214f), new(-0.009f, 0.759f, -0.215f),
            new(0f, 0.766f, -0.216f), new(0.009f, 0.759f, -0.215f), new(0.018f, 0.766f, -0.214f));
    }
}
