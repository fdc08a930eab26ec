/*
 * Adds two plush monsters and a roll of bandage to the catalogue. The monsters are animal shapes
 * given by measurements, which the local Add turns into templates, and Wrap and AddGrin put on the
 * details that the measurements can't express. Only the first monster gets the motions of
 * MonsterMotions and is passed on to Monster.AddTo; the second stays a plain animal. Details are
 * placed in shares of the head or body radius, so they keep their proportions when a shape is
 * resized.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Island;

internal static class Monsters
{
    private static readonly Color Linen = Color.FromHex("#F3E7CB");
    private static readonly Color Plum = Color.FromHex("#9A7BC9");

    [CatalogueFamily("monsters")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("VW_MONSTERS/MIMZU_MONSTER", new(Linen, Linen)
        {
            IsUpright = true,
            LegLength = 0.42f,
            LegWidth = 0.095f,
            BackLength = 0.3f,
            BodyRadius = 0.21f,
            Neck = 0.1f,
            HeadRadius = 0.29f,
            Snout = 0f,
            Ears = Ears.None,
            Tail = 0f,
            Nose = Palette.Teal,
            Softness = 0.045f,
            AddDetails = static (body, shape) => Wrap(body, shape),
            ExtraMotions = MonsterMotions.All,
        }, static it => Monster.AddTo(it));
        Add("Creeps/ENEMEY_CREEPER", new(Plum, Palette.Blossom)
        {
            IsUpright = true,
            LegLength = 0.15f,
            LegWidth = 0.055f,
            BackLength = 0.12f,
            BodyRadius = 0.15f,
            Neck = 0.02f,
            HeadRadius = 0.21f,
            Snout = 0f,
            Ears = Ears.Pointed,
            EarSize = 0.6f,
            Tail = 0.22f,
            TailWidth = 0.022f,
            TailRiseDegrees = 40f,
            TailTip = Palette.Mustard,
            Paws = Palette.Mustard,
            Nose = Palette.Mustard,
            Softness = 0.032f,
            AddDetails = static (body, shape) => AddGrin(body, shape),
        });

        catalogue.AddThing("VW_MONSTERS/DETACHABLES/MUMMY_DETACHABLE", static m =>
        {
            m.Paint(Linen).Rod(new(-0.09f, 0.12f, 0f), new(0.09f, 0.12f, 0f), 0.12f, 28);
            // Each inner cylinder is thinner but slightly longer than the one around it, so its
            // end shows on both sides and the roll appears to have rings.
            m.Paint(Linen.Shade(0.86f)).Rod(new(-0.094f, 0.12f, 0f), new(0.094f, 0.12f, 0f), 0.075f, 24);
            m.Paint(Palette.Coral).Rod(new(-0.098f, 0.12f, 0f), new(0.098f, 0.12f, 0f), 0.035f, 20);
            var last = new Vector3(-0.09f, 0.005f, 0f);
            for (int i = 1; i <= 24; i++)
            {
                var next = new Vector3(-0.09f, 0.012f + (0.012f * MathF.Sin(i * 0.8f)), i * 0.022f);
                // Each plate starts where the last one ended, so the loose strip has no gaps. It
                // leaves from under the roll and waves between heights 0 and 0.024 to a length of
                // about 0.53.
                m.Paint(Linen.Vary(i, 0.03f)).Plate(last, new(0.18f, 0f, 0f), next - last, new(0f, 0.006f, 0f));
                last = next;
            }
        });

        void Add(string path, AnimalShape shape, Action<SceneObject>? more = null)
        {
            // The kind is made once for each path, outside the template, so all animals built from
            // it share the same one.
            var kind = new AnimalKind(path, shape);
            catalogue.AddTemplate(path, it =>
            {
                it.Add(new Animal { Kind = kind });
                more?.Invoke(it);
            }, isShared: more is not null);
        }
    }

    /// <summary>
    /// Turns the plain linen body into a wrapped mummy with thin darker seams, a dark opening for
    /// the face with two eyes, and a bow.
    /// </summary>
    private static void Wrap(Plush body, AnimalShape shape)
    {
        var seam = Linen.Shade(0.72f);
        float thin = shape.BodyRadius * 0.05f;
        for (int i = 0; i < 11; i++)
        {
            // The seams start half a body radius below the top of the legs and climb in steps of
            // 0.31 radii. For this shape that is from 0.315 to about 0.97.
            float y = shape.LegLength - (shape.BodyRadius * 0.5f) + (i * shape.BodyRadius * 0.31f);
            body.Patch(new(0f, y, 0f), new(shape.BodyRadius * 1.8f, thin, shape.BodyRadius * 1.6f), seam);
        }

        for (int i = -2; i <= 3; i++)
        {
            // Rows 0 and 1 are level with the face and reach less far forward than the others,
            // which leaves the front free for the dark opening.
            body.Patch(shape.HeadCenter + (new Vector3(0f, i * 0.29f, -0.1f) * shape.HeadRadius), new(shape.HeadRadius * 1.4f, thin, shape.HeadRadius * (i is 0 or 1 ? 0.88f : 1.3f)), seam);
        }

        body.Patch(shape.HeadCenter + (new Vector3(0f, 0.07f, 0.85f) * shape.HeadRadius), new Vector3(0.72f, 0.27f, 0.5f) * shape.HeadRadius, Palette.Navy);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            body.On("Eyes", Palette.Mustard).Ball(shape.HeadCenter + (new Vector3(side * 0.4f, 0.07f, 0.83f) * shape.HeadRadius), new Vector3(0.19f, 0.2f, 0.08f) * shape.HeadRadius, 3);
        }

        var bow = shape.HeadCenter + (new Vector3(0.5f, 0.76f, 0.1f) * shape.HeadRadius);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The sign of side also flips the height, so one loop of the bow sits lower than the
            // other and the bow looks tilted. The knot goes between them, on the same point.
            body.On("Head", Palette.Coral).Ball(bow + (new Vector3(side * 0.2f, -side * 0.1f, 0f) * shape.HeadRadius), new Vector3(0.2f, 0.15f, 0.1f) * shape.HeadRadius, 2);
        }

        body.On("Head", Palette.Mustard).Ball(bow, shape.HeadRadius * 0.1f, 2);
    }

    /// <summary>
    /// Adds a dark mouth, a single tooth and two horns to the head.
    /// </summary>
    private static void AddGrin(Plush body, AnimalShape shape)
    {
        var mouth = shape.HeadCenter + (new Vector3(0f, -0.36f, 0.93f) * shape.HeadRadius);
        body.On("Head", AnimalShape.Dark).Ball(mouth, new Vector3(0.3f, 0.1f, 0.08f) * shape.HeadRadius, 3);
        // The tooth is set to one side and farther forward than the mouth, since at the same depth
        // it would be hidden inside it.
        body.On("Head", Palette.White).Ball(mouth + (new Vector3(0.13f, 0.03f, 0.06f) * shape.HeadRadius), new Vector3(0.06f, 0.09f, 0.04f) * shape.HeadRadius, 2);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var horn = shape.HeadCenter + (new Vector3(side * 0.25f, 0.8f, 0.3f) * shape.HeadRadius);
            // Each horn leans outward by 0.1 head radii while it rises by 0.34, mirrored through
            // side.
            body.On("Head", Palette.Mustard).Rod(horn, horn + (new Vector3(side * 0.1f, 0.34f, 0f) * shape.HeadRadius), shape.HeadRadius * 0.1f, 14, shape.HeadRadius * 0.03f);
        }
    }
}
