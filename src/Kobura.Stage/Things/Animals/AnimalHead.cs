/*
 * Models an animal's head on a plush body: skull, then beak or muzzle, mask, ears, nose, eyes and
 * cheeks. Nearly all offsets and sizes are multiples of the head radius, so the proportions hold
 * for small and large heads, and positive Z points out of the face. Skull, muzzle and eyes are
 * placed from the face point, but ears from their own bones, so moving the face alone does not
 * move the ears.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class AnimalHead
{
    public static void AddTo(Plush body, AnimalShape shape) => AddTo(body, shape, shape.HeadCenter);

    /// <param name="body">A body with the bones "Head" and "Eyes", and with bones for its ears if it has any.</param>
    public static void AddTo(Plush body, AnimalShape shape, Vector3 face)
    {
        float size = shape.HeadRadius;
        body.Egg("Head", face, new Vector3(1.06f, 0.9f, 0.92f) * size, shape.Fur);
        // A beak replaces the muzzle and nose, and the early return also leaves out mask and ears,
        // even if the shape names them.
        if (shape.Beak is { } beak)
        {
            var root = face + (new Vector3(0f, -0.1f, 0.72f) * size);
            body.On("Head", beak).Rod(root, root + (new Vector3(0f, -0.12f, 0.35f + (shape.Snout * 0.6f)) * size), size * 0.26f, 12, size * 0.07f);
            AddEyes(body, face, size, shape.EyeRing);
            return;
        }

        // A longer snout moves the muzzle forward and deepens it too: Snout 0.2 puts its centre
        // 0.73 radii ahead of the face, with a depth of 0.44.
        var mouth = face + (new Vector3(0f, -0.3f, 0.62f + (shape.Snout * 0.55f)) * size);
        body.Egg("Head", mouth, new Vector3(0.42f + (shape.Snout * 0.1f), 0.31f, 0.34f + (shape.Snout * 0.5f)) * size, shape.Belly);
        if (shape.Mask is { } mask)
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                body.Patch(face + (new Vector3(side * 0.43f, 0.04f, 0.8f) * size), new Vector3(0.27f, 0.3f, 0.4f) * size, mask);
            }
        }

        if (shape.Ears != Ears.None)
        {
            AddEars(body, shape);
        }

        // The terms repeat the muzzle's depth with 0.32 for 0.34, so the tip stays 0.02 radii
        // short of that depth for every Snout, and the nose remains seated in the muzzle.
        float tip = mouth.Z + ((0.32f + (shape.Snout * 0.5f)) * size);
        body.Lens("Head", shape.Nose, new(0f, mouth.Y + (0.17f * size), tip - (0.07f * size)), new Vector3(0.12f, 0.085f, 0.085f) * size);
        AddEyes(body, face, size, shape.EyeRing);
    }

    private static void AddEyes(Plush body, Vector3 face, float size, Color? ring)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var eye = face + (new Vector3(side * 0.42f, 0.07f, 0.845f) * size);
            if (ring is { } around)
            {
                // The ring is larger than the eye and set slightly behind it, so that it shows as
                // a rim around the dark part.
                body.Lens("Eyes", around, eye - (new Vector3(0f, 0f, 0.02f) * size), new Vector3(0.2f, 0.25f, 0.07f) * size);
            }

            body.Lens("Eyes", AnimalShape.Dark, eye, new Vector3(0.135f, 0.18f, 0.075f) * size);
            // The X offset is not multiplied by side, so both highlights sit on the same side of
            // their eyes, as if from one light.
            body.Glint(eye + (new Vector3(0.045f, 0.07f, 0.064f) * size), new Vector3(0.045f, 0.052f, 0.022f) * size);
            // Cheeks belong to "Head" although they are made here, so they do not follow the
            // "Eyes" bone.
            body.Lens("Head", Palette.Rose, face + (new Vector3(side * 0.66f, -0.22f, 0.62f) * size), new Vector3(0.13f, 0.08f, 0.07f) * size);
        }
    }

    private static void AddEars(Plush body, AnimalShape shape)
    {
        float size = shape.HeadRadius * shape.EarSize;
        // Taken from the head radius without EarSize, so round and long ears that grow wider or
        // taller do not grow thicker.
        float thin = shape.HeadRadius * 0.13f;
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            string bone = "Ear" + side;
            var foot = body.Bones.At(bone);
            // The side comes from the bone's place, not its name, so ears lean outward whichever
            // sign of X "Right" has.
            float out_ = foot.X > 0f ? 1f : -1f;
            var color = shape.Mask ?? shape.Fur;
            switch (shape.Ears)
            {
                case Ears.Pointed:
                    // The rod starts a little below the bone, which sinks its base into the head
                    // and leaves no gap.
                    body.Rod(bone, foot - new Vector3(0f, thin, 0f), foot + (new Vector3(out_ * 0.2f, 0.88f, 0f) * size), size * 0.36f, thin * 0.6f, color);
                    body.Patch(foot + (new Vector3(out_ * 0.07f, 0.3f, 0.36f) * size), new Vector3(0.2f, 0.4f, 0.24f) * size, Palette.Rose);
                    break;
                case Ears.Round:
                    body.Egg(bone, foot + (new Vector3(out_ * 0.25f, 0.32f, 0f) * size), new(size * 0.5f, size * 0.5f, thin * 1.5f), color);
                    // The inner patch is pushed forward by 1.8 times thin, past the ear's own 1.5,
                    // or the ear would cover its middle.
                    body.Patch(foot + (new Vector3(out_ * 0.25f, 0.32f, 0f) * size) + new Vector3(0f, 0f, thin * 1.8f), new(size * 0.3f, size * 0.3f, thin), Palette.Rose);
                    break;
                case Ears.Long:
                    body.Egg(bone, foot + (new Vector3(out_ * 0.12f, 0.8f, -0.05f) * size), new(size * 0.25f, size, thin * 1.5f), color, new(0f, 0f, -out_ * 8f));
                    body.Patch(foot + (new Vector3(out_ * 0.12f, 0.82f, 0f) * size) + new Vector3(0f, 0f, thin * 1.4f), new(size * 0.13f, size * 0.72f, thin), Palette.Rose);
                    break;
                case Ears.Hanging:
                    // The tilt has the opposite sign to that of long ears, because this ear
                    // extends down from its bone instead of up.
                    body.Egg(bone, foot + (new Vector3(out_ * 0.52f, -0.42f, 0f) * size), new(size * 0.24f, size * 0.62f, size * 0.34f), color, new(0f, 0f, out_ * 20f));
                    break;
            }
        }
    }
}
