/*
 * Draws the objects of the story from simple shapes and makes a template of each, named "story/"
 * plus its key. Two tables map keys to drawing actions. AddTo wraps each action in a Prop and
 * registers it, and the table decides what the object gets besides its model. Simple shapes are
 * drawn right in the tables; the methods at the end hold the longer or shared ones. Gallery spawns
 * the same names, so it needs AddTo to have run.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Story;

/// <summary>Things of the story of Tokaze High.</summary>
internal static class StoryThings
{
    private static readonly Color Ink = Color.FromHex("#3B3A4E");
    private static readonly Color Gold = Color.FromHex("#F2B93B");

    /// <summary>
    /// Post takes a position and then a size: x and z are the middle of the block, y is its bottom,
    /// and the front faces +z. Parts laid on a surface must stick out a little, or both faces would
    /// lie in one plane and flicker. On the id-card the teal strip reaches z = 0.001 + 0.006 =
    /// 0.007, the card 0.005. Its top, 0.1 + 0.03, is level with the card's 0.13. Likewise the
    /// bottle's label has a radius of 0.06 around a wall of 0.058.
    /// </summary>
    private static readonly Dictionary<string, Action<Model>> TakeableThings = new()
    {
        ["id-card"] = static m => m.Post(Palette.White, 0f, 0f, 0f, 0.2f, 0.13f, 0.01f, 0.004f)
            .Post(Palette.Teal, 0f, 0.1f, 0.001f, 0.2f, 0.03f, 0.012f, 0.004f).Post(Palette.Peach, -0.06f, 0.03f, 0.002f, 0.05f, 0.06f, 0.012f, 0.004f)
            .Post(Ink, 0.035f, 0.065f, 0.002f, 0.09f, 0.01f, 0.012f).Post(Ink, 0.035f, 0.035f, 0.002f, 0.09f, 0.01f, 0.012f),
        ["lip-balm"] = static m => Turned(m, Palette.Coral, 0f, (0.026f, 0f), (0.026f, 0.09f))
            .Rod(Palette.White, new(0f, 0.09f, 0f), new(0f, 0.1f, 0f), 0.024f, 10).Rod(Palette.Peach, new(0f, 0.1f, 0f), new(0f, 0.13f, 0f), 0.019f, 10),
        ["school-bag"] = static m => m.Post(Palette.Navy, 0f, 0f, 0f, 0.42f, 0.3f, 0.14f, 0.03f)
            .Post(Palette.Brick, 0f, 0.14f, 0.012f, 0.4f, 0.15f, 0.13f, 0.03f).Post(Gold, 0f, 0.13f, 0.08f, 0.05f, 0.04f, 0.012f, 0.005f)
            .Rod(Palette.Brick, new(-0.08f, 0.3f, 0f), new(-0.05f, 0.36f, 0f), 0.012f).Rod(Palette.Brick, new(-0.05f, 0.36f, 0f), new(0.05f, 0.36f, 0f), 0.012f)
            .Rod(Palette.Brick, new(0.05f, 0.36f, 0f), new(0.08f, 0.3f, 0f), 0.012f),
        ["tissues"] = static m => m.Post(Palette.Sky, 0f, 0f, 0f, 0.24f, 0.09f, 0.13f, 0.01f)
            .Post(Palette.White, 0f, 0.088f, 0f, 0.13f, 0.006f, 0.05f, 0.002f).Post(Palette.White, 0f, 0.09f, 0f, 0.08f, 0.07f, 0.02f, 0.008f),
        ["bottle"] = static m => Turned(m, Palette.Sky, 0f, (0.055f, 0f), (0.058f, 0.02f), (0.058f, 0.2f), (0.022f, 0.27f), (0.022f, 0.29f))
            .Rod(Palette.Navy, new(0f, 0.285f, 0f), new(0f, 0.32f, 0f), 0.026f, 10).Rod(Palette.White, new(0f, 0.08f, 0f), new(0f, 0.17f, 0f), 0.06f, 14),
        ["laptop"] = static m => m.Post(Palette.Metal, 0f, 0f, 0.02f, 0.34f, 0.018f, 0.23f, 0.006f)
            .Post(Palette.MetalDark, 0f, 0.016f, 0.03f, 0.29f, 0.004f, 0.12f).Post(Palette.Metal, 0f, 0.015f, -0.095f, 0.34f, 0.22f, 0.014f, 0.006f)
            .Post(Palette.Sky, 0f, 0.03f, -0.087f, 0.31f, 0.185f, 0.004f),
        ["phone"] = static m => m.Post(Ink, 0f, 0f, 0f, 0.09f, 0.18f, 0.014f, 0.006f)
            .Post(Palette.Sky, 0f, 0.018f, 0.007f, 0.078f, 0.145f, 0.003f).Post(Palette.Rose, 0f, 0.06f, 0.009f, 0.05f, 0.05f, 0.002f),
        ["cream"] = static m => m.Post(Palette.White, 0f, 0.035f, 0f, 0.09f, 0.14f, 0.035f, 0.012f)
            .Post(Palette.Rose, 0f, 0.08f, 0.004f, 0.085f, 0.04f, 0.034f, 0.01f).Rod(Palette.Rose, new(0f, 0f, 0f), new(0f, 0.04f, 0f), 0.026f, 10),
        ["keys"] = static m => Ring(m).Rod(Gold, new(0f, 0.1f, 0f), new(0.01f, 0f, 0f), 0.009f).Post(Gold, 0.025f, 0.01f, 0f, 0.03f, 0.012f, 0.01f)
            .Post(Gold, 0.025f, 0.035f, 0f, 0.022f, 0.012f, 0.01f).Rod(Palette.Metal, new(-0.02f, 0.1f, 0f), new(-0.06f, 0.02f, 0.01f), 0.008f),
        ["key"] = static m => Ring(m).Rod(Gold, new(0f, 0.12f, 0f), new(0f, 0f, 0f), 0.012f, 8)
            .Post(Gold, 0.028f, 0.008f, 0f, 0.035f, 0.016f, 0.014f).Post(Gold, 0.024f, 0.036f, 0f, 0.026f, 0.014f, 0.014f),
        ["rusty-key"] = static m => m.Rod(Palette.Bark, new(0f, 0.14f, 0f), new(0f, 0f, 0f), 0.014f, 8)
            .Post(Palette.Bark, 0.03f, 0.008f, 0f, 0.04f, 0.018f, 0.016f).Post(Palette.Clay, 0.026f, 0.04f, 0f, 0.03f, 0.016f, 0.016f)
            .Post(Palette.Bark, 0f, 0.14f, 0f, 0.07f, 0.06f, 0.014f, 0.02f),
        ["keycard"] = static m => m.Post(Palette.Teal, 0f, 0f, 0f, 0.18f, 0.12f, 0.01f, 0.004f)
            .Post(Palette.White, 0f, 0.03f, 0.002f, 0.05f, 0.05f, 0.012f).Post(Ink, 0f, 0.095f, 0.002f, 0.18f, 0.016f, 0.012f),
        ["books"] = static m => m.Post(Palette.Red, 0f, 0f, 0f, 0.2f, 0.045f, 0.27f, 0.006f).Post(Palette.Cream, 0.006f, 0.006f, 0f, 0.196f, 0.033f, 0.26f)
            .Post(Palette.Leaf, 0.01f, 0.046f, 0.01f, 0.19f, 0.035f, 0.25f, 0.006f).Post(Palette.Mustard, -0.01f, 0.082f, -0.01f, 0.17f, 0.03f, 0.23f, 0.006f),
        ["torch"] = static m => m.Rod(Palette.Red, new(0f, 0.04f, -0.1f), new(0f, 0.04f, 0.06f), 0.026f, 10)
            .Rod(Palette.MetalDark, new(0f, 0.04f, 0.06f), new(0f, 0.04f, 0.11f), 0.042f, 12)
            .Rod(Palette.Lamp, new(0f, 0.04f, 0.108f), new(0f, 0.04f, 0.115f), 0.036f, 12),
        ["handbook"] = static m => m.Post(Palette.Navy, 0f, 0f, 0f, 0.17f, 0.24f, 0.035f, 0.006f)
            .Post(Palette.Cream, 0.006f, 0.006f, 0f, 0.168f, 0.228f, 0.025f)
            .Post(Gold, 0f, 0.12f, 0.012f, 0.06f, 0.06f, 0.014f, 0.006f).Post(Gold, 0f, 0.06f, 0.012f, 0.1f, 0.012f, 0.014f),
        ["form"] = static m => m.Post(Palette.WoodLight, 0f, 0f, -0.006f, 0.23f, 0.31f, 0.01f, 0.004f).Post(Palette.White, 0f, 0.01f, 0f, 0.2f, 0.27f, 0.006f)
            .Post(Palette.Metal, 0f, 0.27f, 0f, 0.09f, 0.03f, 0.02f, 0.004f).Post(Ink, 0f, 0.2f, 0.002f, 0.15f, 0.01f, 0.006f)
            .Post(Ink, 0f, 0.16f, 0.002f, 0.15f, 0.01f, 0.006f).Post(Ink, -0.03f, 0.12f, 0.002f, 0.09f, 0.01f, 0.006f),
        ["scouter"] = static m => m.Post(Palette.Teal, 0f, 0.02f, 0.05f, 0.09f, 0.06f, 0.01f, 0.005f)
            .Post(Palette.White, 0.055f, 0.02f, 0f, 0.03f, 0.05f, 0.11f, 0.01f)
            .Rod(Palette.MetalDark, new(0.055f, 0.07f, -0.02f), new(0.06f, 0.13f, -0.02f), 0.005f),
        ["screwdriver"] = static m => m.Rod(Palette.Red, new(0f, 0.1f, 0f), new(0f, 0.2f, 0f), 0.022f, 8).Rod(Palette.Metal, new(0f, 0f, 0f), new(0f, 0.1f, 0f), 0.008f, 8),
        ["pliers"] = static m => m.Rod(Palette.Mustard, new(-0.035f, 0f, 0f), new(0.005f, 0.11f, 0f), 0.013f)
            .Rod(Palette.Mustard, new(0.035f, 0f, 0f), new(-0.005f, 0.11f, 0f), 0.013f)
            .Rod(Palette.Metal, new(-0.012f, 0.11f, 0f), new(-0.004f, 0.17f, 0f), 0.011f)
            .Rod(Palette.Metal, new(0.012f, 0.11f, 0f), new(0.004f, 0.17f, 0f), 0.011f),
        ["cleaning"] = static m => Turned(m, Palette.Mustard, 0f, (0.06f, 0f), (0.06f, 0.17f), (0.022f, 0.21f), (0.022f, 0.24f))
            .Post(Palette.Red, 0f, 0.235f, 0.01f, 0.04f, 0.04f, 0.08f, 0.008f).Rod(Palette.White, new(0f, 0.05f, 0f), new(0f, 0.13f, 0f), 0.062f, 14),
        ["gym-bag"] = static m => m.Post(Palette.Coral, 0f, 0f, 0f, 0.4f, 0.2f, 0.2f, 0.07f)
            .Post(Palette.White, -0.1f, 0f, 0f, 0.03f, 0.205f, 0.205f, 0.07f).Post(Palette.White, 0.1f, 0f, 0f, 0.03f, 0.205f, 0.205f, 0.07f)
            .Rod(Palette.White, new(-0.1f, 0.2f, 0f), new(0f, 0.28f, 0f), 0.01f).Rod(Palette.White, new(0f, 0.28f, 0f), new(0.1f, 0.2f, 0f), 0.01f),
        ["lunchbox"] = static m => m.Post(Palette.Leaf, 0f, 0f, 0f, 0.24f, 0.07f, 0.15f, 0.02f)
            .Post(Palette.LeafLight, 0f, 0.07f, 0f, 0.245f, 0.025f, 0.155f, 0.012f).Post(Palette.Red, 0f, 0f, 0f, 0.04f, 0.1f, 0.16f, 0.012f),
        ["coconut"] = static m => Balls(m, Palette.Bark, (0f, 0.09f, 0f, 0.09f)).Post(Ink, -0.02f, 0.12f, 0.078f, 0.016f, 0.016f, 0.01f, 0.005f)
            .Post(Ink, 0.02f, 0.12f, 0.078f, 0.016f, 0.016f, 0.01f, 0.005f).Post(Ink, 0f, 0.09f, 0.086f, 0.016f, 0.016f, 0.01f, 0.005f),
        ["earrings"] = static m => Earrings(m),
        ["lollipop"] = static m => m.Rod(Palette.White, new(0f, 0f, 0f), new(0f, 0.13f, 0f), 0.007f)
            .Rod(Palette.Red, new(0f, 0.17f, -0.014f), new(0f, 0.17f, 0.014f), 0.052f, 18)
            .Rod(Palette.Rose, new(0f, 0.17f, -0.017f), new(0f, 0.17f, 0.017f), 0.03f, 14),
        ["palette-knife"] = static m => m.Rod(Palette.Wood, new(0f, 0.02f, -0.12f), new(0f, 0.02f, 0f), 0.014f)
            .Rod(Palette.Metal, new(0f, 0.02f, 0f), new(0f, 0.025f, 0.04f), 0.007f).Post(Palette.Metal, 0f, 0.022f, 0.1f, 0.04f, 0.006f, 0.12f, 0.003f)
            .Post(Palette.Red, 0.005f, 0.025f, 0.12f, 0.045f, 0.008f, 0.07f, 0.003f),
        ["magician-hat"] = static m => m.Rod(Ink, new(0f, 0f, 0f), new(0f, 0.012f, 0f), 0.15f, 20)
            .Rod(Ink, new(0f, 0.01f, 0f), new(0f, 0.17f, 0f), 0.095f, 20).Rod(Palette.Red, new(0f, 0.014f, 0f), new(0f, 0.04f, 0f), 0.098f, 20),
        ["patrol-cap"] = static m => m.Rod(Palette.Navy, new(0f, 0.02f, 0f), new(0f, 0.07f, 0f), 0.1f, 18)
            .Rod(Palette.Navy, new(0f, 0.07f, 0f), new(0f, 0.1f, 0f), 0.125f, 18)
            .Post(Ink, 0f, 0.015f, 0.1f, 0.14f, 0.012f, 0.08f, 0.005f).Post(Gold, 0f, 0.07f, 0.115f, 0.035f, 0.035f, 0.02f, 0.006f),
        ["sheriff-hat"] = static m => m.Rod(Palette.Wood, new(0f, 0f, 0f), new(0f, 0.014f, 0f), 0.18f, 20)
            .Rod(Palette.Wood, new(0f, 0.01f, 0f), new(0f, 0.13f, 0f), 0.1f, 18).Post(Gold, 0f, 0.05f, 0.1f, 0.04f, 0.04f, 0.014f, 0.006f),
        ["fox-ears"] = static m => Ears(m),
    };

    /// <summary>
    /// These get neither hovering nor a light. Their keys must differ from those above, since both
    /// tables share the prefix "story/". Some drawings depend on each other: "speaker-parts"
    /// repeats the case of "speaker" with the same measures, so change both together. In
    /// "place-here" the cream disc ends at 0.008, above the gold one at 0.006, and its smaller
    /// radius leaves a gold rim 0.03 wide.
    /// </summary>
    private static readonly Dictionary<string, Action<Model>> FixedThings = new()
    {
        ["list"] = static m => m.Post(Palette.WoodDark, 0f, 0f, -0.012f, 0.34f, 0.46f, 0.02f, 0.006f).Post(Palette.White, 0f, 0.03f, 0f, 0.28f, 0.38f, 0.008f)
            .Post(Palette.Red, 0f, 0.36f, 0.002f, 0.22f, 0.025f, 0.008f).Post(Ink, 0.03f, 0.29f, 0.002f, 0.16f, 0.012f, 0.008f)
            .Post(Ink, 0.03f, 0.23f, 0.002f, 0.16f, 0.012f, 0.008f).Post(Ink, 0.03f, 0.17f, 0.002f, 0.16f, 0.012f, 0.008f)
            .Post(Palette.Leaf, -0.09f, 0.285f, 0.002f, 0.025f, 0.025f, 0.009f).Post(Palette.Leaf, -0.09f, 0.225f, 0.002f, 0.025f, 0.025f, 0.009f),
        ["speaker"] = static m => m.Post(Palette.MetalDark, 0f, 0f, 0f, 0.24f, 0.34f, 0.2f, 0.02f)
            .Rod(Ink, new(0f, 0.11f, 0.095f), new(0f, 0.11f, 0.108f), 0.08f, 18).Rod(Palette.Metal, new(0f, 0.11f, 0.1f), new(0f, 0.11f, 0.115f), 0.03f, 14)
            .Rod(Ink, new(0f, 0.26f, 0.095f), new(0f, 0.26f, 0.108f), 0.04f, 14),
        ["speaker-parts"] = static m => m.Post(Palette.MetalDark, 0f, 0f, 0f, 0.24f, 0.34f, 0.2f, 0.02f)
            .Rod(Palette.Metal, new(0f, 0.11f, 0.095f), new(0f, 0.11f, 0.104f), 0.06f, 18)
            .Rod(Palette.Red, new(0.02f, 0.11f, 0.1f), new(0.05f, 0.012f, 0.17f), 0.006f).Rod(Ink, new(0.08f, 0f, 0.22f), new(0.08f, 0.014f, 0.22f), 0.08f, 18)
            .Rod(Palette.Metal, new(0.08f, 0.01f, 0.22f), new(0.08f, 0.02f, 0.22f), 0.03f, 14)
            .Rod(Ink, new(-0.09f, 0f, 0.19f), new(-0.09f, 0.014f, 0.19f), 0.04f, 14),
        ["chess-board"] = static m => Chess(m),
        ["homework"] = static m => m.Post(Palette.White, 0f, 0f, 0f, 0.22f, 0.008f, 0.3f).Post(Ink, 0f, 0.008f, -0.1f, 0.15f, 0.002f, 0.012f)
            .Post(Ink, 0f, 0.008f, -0.05f, 0.15f, 0.002f, 0.012f).Post(Ink, -0.02f, 0.008f, 0f, 0.11f, 0.002f, 0.012f)
            .Rod(Palette.Mustard, new(0.06f, 0.016f, 0.1f), new(0.13f, 0.016f, -0.04f), 0.008f),
        ["moustache"] = static m => m.Post(Ink, -0.16f, 0.02f, 0f, 0.3f, 0.1f, 0.02f, 0.009f).Post(Ink, 0.16f, 0.02f, 0f, 0.3f, 0.1f, 0.02f, 0.009f)
            .Post(Ink, -0.32f, 0.08f, 0f, 0.1f, 0.1f, 0.02f, 0.009f).Post(Ink, 0.32f, 0.08f, 0f, 0.1f, 0.1f, 0.02f, 0.009f),
        ["plush-pig"] = static m => Pig(m),
        ["place-here"] = static m => m.Rod(Gold, new(0f, 0f, 0f), new(0f, 0.006f, 0f), 0.16f, 24).Rod(Palette.Cream, new(0f, 0.002f, 0f), new(0f, 0.008f, 0f), 0.13f, 24),
        ["desk-things"] = static m => m.Post(Palette.Red, -0.2f, 0f, 0f, 0.2f, 0.04f, 0.26f, 0.006f)
            .Post(Palette.Leaf, -0.19f, 0.04f, 0.01f, 0.19f, 0.035f, 0.25f, 0.006f)
            .Rod(Palette.Sky, new(0.04f, 0f, -0.05f), new(0.04f, 0.1f, -0.05f), 0.045f, 14).Post(Palette.Metal, 0.26f, 0f, 0.02f, 0.3f, 0.016f, 0.2f, 0.006f)
            .Post(Palette.Metal, 0.26f, 0.014f, -0.08f, 0.3f, 0.2f, 0.014f, 0.006f).Post(Palette.Sky, 0.26f, 0.03f, -0.072f, 0.27f, 0.165f, 0.004f),
        ["washing-machine"] = static m => m.Post(Palette.White, 0f, 0f, 0f, 0.6f, 0.85f, 0.58f, 0.02f)
            .Rod(Palette.MetalDark, new(0f, 0.42f, 0.28f), new(0f, 0.42f, 0.31f), 0.2f, 24)
            .Rod(Palette.Sky, new(0f, 0.42f, 0.3f), new(0f, 0.42f, 0.325f), 0.15f, 24).Post(Palette.Coral, 0.2f, 0.75f, 0.285f, 0.06f, 0.03f, 0.02f, 0.006f),
    };

    [CatalogueFamily("things of the story")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var (name, draw) in TakeableThings)
        {
            // Created outside the builder, so objects spawned from one template share a single
            // Prop instead of making their own.
            var prop = new Prop(draw);
            catalogue.AddTemplate("story/" + name, it =>
            {
                // The model hangs on a child, so that hovering acts on this child and the spawned
                // object itself stays where it was placed.
                var thing = it.AddChild("Thing");
                prop.Build(thing);
                thing.Add<Hovering>();
                // A sibling of the model rather than its child, so the glow stays put while the
                // model hovers.
                it.AddChild("Shine", new Vector3(0f, 0.3f, 0f)).Add<PointLight>(static l => (l.ReachMetres, l.Strength, l.Color) = (1.4f, 0.5f, Color.FromHex("#FFE9A8")));
            });
        }

        foreach (var (name, draw) in FixedThings)
        {
            var prop = new Prop(draw);
            // Draws straight onto the spawned object, without a child in between.
            catalogue.AddTemplate("story/" + name, prop.Build);
        }
    }

    /// <summary>
    /// Takes the names from both tables, so a new entry shows up here by itself.
    /// </summary>
    [Template("gallery-story-things")]
    public static void Gallery(SceneObject it)
    {
        int i = 0;
        foreach (string name in TakeableThings.Keys.Concat(FixedThings.Keys))
        {
            var thing = it.World.Spawn("story/" + name);
            // Parent first, then position: the grid is measured from the gallery object and moves
            // along with it.
            thing.Transform.SetParent(it.Transform, keepWorld: false);
            // Nine to a row, from the top down, with column 4 in the middle. For i = 10 the column
            // is 1 and the row 1, which gives x = -1.65 and y = 1.55. The washing machine is 0.6
            // wide, more than the spacing of 0.55, so it stands one metre behind its neighbours.
            thing.Transform.LocalPosition = new(((i % 9) - 4f) * 0.55f, 2.1f - (i / 9 * 0.55f), name == "washing-machine" ? -1f : 0f);
            i++;
        }
    }

    /// <summary>
    /// Builds a round body from a profile of radii and heights, read from the bottom up; y lifts
    /// the whole of it. Two neighbouring points give one section, so five points make four
    /// sections, and a single point draws nothing. The bottle's shoulder is the section from radius
    /// 0.058 at 0.2 to 0.022 at 0.27.
    /// </summary>
    private static Model Turned(Model m, Color color, float y, params ReadOnlySpan<(float Radius, float Height)> profile)
    {
        for (int i = 1; i < profile.Length; i++)
        {
            // A section starts with the radius at which the one below it ends, so the wall has no
            // steps.
            m.Paint(color).Rod(new(0f, y + profile[i - 1].Height, 0f), new(0f, y + profile[i].Height, 0f), profile[i - 1].Radius, 14, profile[i].Radius);
        }

        return m;
    }

    /// <summary>
    /// Here y is the middle of a ball, not its bottom as with Post. The coconut, with height and
    /// radius both 0.09, therefore rests on the ground.
    /// </summary>
    private static Model Balls(Model m, Color color, params ReadOnlySpan<(float X, float Y, float Z, float Radius)> balls)
    {
        foreach (var (x, y, z, radius) in balls)
        {
            m.Paint(color).Ball(new(x, y, z), radius, 2);
        }

        return m;
    }

    /// <summary>
    /// The ring of both golden keys, centred at a height of 0.14. Its lowest point is at 0.105, so
    /// the shaft of "key", which starts at 0.12, reaches into it.
    /// </summary>
    private static Model Ring(Model m)
    {
        for (int i = 0; i < 8; i++)
        {
            // Angles start at the top, because the sine goes to x and the cosine to y: i = 0
            // begins at (0, 0.175), i = 2 at (0.035, 0.14). The last rod ends at a full turn,
            // which closes the ring.
            var (a, b) = (MathF.SinCos(i * MathF.Tau / 8f), MathF.SinCos((i + 1) * MathF.Tau / 8f));
            m.Rod(Palette.Metal, new(a.Sin * 0.035f, 0.14f + (a.Cos * 0.035f), 0f), new(b.Sin * 0.035f, 0.14f + (b.Cos * 0.035f), 0f), 0.006f);
        }

        return m;
    }

    private static void Earrings(Model m)
    {
        // The cast gives the list a type, without which foreach can't run over it.
        foreach (float x in (ReadOnlySpan<float>)[-0.05f, 0.05f])
        {
            // The hook is offset by a fixed amount and not by the sign of x, so both earrings face
            // the same way instead of mirroring each other.
            Balls(m, Gold, (x, 0.03f, 0f, 0.022f)).Rod(Gold, new(x + 0.018f, 0.03f, 0f), new(x + 0.018f, 0.13f, 0f), 0.005f)
                .Rod(Gold, new(x + 0.018f, 0.13f, 0f), new(x + 0.045f, 0.1f, 0f), 0.006f);
        }
    }

    private static void Ears(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.07f, 0.07f])
        {
            // Multiplying x makes both ears lean outwards, from 0.07 to 0.084 and from -0.07 to
            // -0.084. The second radius, 0.004, narrows the rod to a tip.
            m.Paint(Palette.Clay).Rod(new(x, 0.02f, 0f), new(x * 1.2f, 0.14f, 0f), 0.05f, 10, 0.004f);
            // The inner ear is thinner but sits 0.02 further forward. At its foot it reaches z =
            // 0.054, just beyond the outer ear's 0.05, and so stays visible.
            m.Paint(Palette.White).Rod(new(x, 0.02f, 0.02f), new(x * 1.15f, 0.1f, 0.02f), 0.034f, 10, 0.004f);
        }

        m.Rod(Ink, new(-0.12f, 0.01f, 0f), new(0.12f, 0.01f, 0f), 0.008f);
    }

    private static void Chess(Model m)
    {
        // The squares take up 8 * 0.052 = 0.416 of the 0.46, which leaves an edge of 0.022 all
        // round.
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 0.46f, 0.03f, 0.46f, 0.008f);
        for (int i = 0; i < 64; i++)
        {
            // Adding the row shifts the colours by one in each row; without it there would be
            // stripes. So i = 7 and i = 8, the end of one row and the start of the next, are both
            // dark. Subtracting 3.5 centres the indexes 0 to 7 on the board.
            m.Post((i + (i / 8)) % 2 == 0 ? Palette.Cream : Palette.Wood, ((i % 8) - 3.5f) * 0.052f, 0.028f, ((i / 8) - 3.5f) * 0.052f, 0.052f, 0.006f, 0.052f);
        }

        // Column and row of a piece, both from 0 to 7.
        foreach (var (x, z, isWhite) in ((int, int, bool)[])[(0, 0, true), (3, 2, true), (7, 3, true), (4, 4, false), (5, 6, false)])
        {
            // Uses the same spacing as the squares, so pieces stand in their middle; (3, 2) gives
            // x = -0.026 and z = -0.078. The height 0.034 is the top of the squares, 0.028 +
            // 0.006.
            var at = new Vector3((x - 3.5f) * 0.052f, 0.034f, (z - 3.5f) * 0.052f);
            var color = isWhite ? Palette.White : Ink;
            m.Paint(color).Rod(at, at + new Vector3(0f, 0.06f, 0f), 0.019f, 10, 0.009f);
            // The head's lower edge is at 0.054 above the square, below the cone's end at 0.06, so
            // no gap shows.
            m.Paint(color).Ball(at + new Vector3(0f, 0.068f, 0f), 0.014f);
        }
    }

    private static void Pig(Model m)
    {
        // Body, head, two feet and two arms. The feet have their middle at the height of their
        // radius, 0.07, so the pig stands on them; the body starts at 0.04.
        Balls(
            m, Palette.Rose, (0f, 0.26f, 0f, 0.22f), (0f, 0.52f, 0.08f, 0.16f), (-0.14f, 0.07f, 0.12f, 0.07f),
            (0.14f, 0.07f, 0.12f, 0.07f), (-0.2f, 0.3f, 0.12f, 0.06f), (0.2f, 0.3f, 0.12f, 0.06f));
        // The head ends at z = 0.08 + 0.16 = 0.24, so the snout stands out by 0.02. The nostrils
        // below are placed on its front at 0.26.
        m.Rod(Palette.BlossomDeep, new(0f, 0.5f, 0.2f), new(0f, 0.5f, 0.26f), 0.06f, 14);
        Balls(m, Ink, (-0.06f, 0.57f, 0.215f, 0.016f), (0.06f, 0.57f, 0.215f, 0.016f), (-0.022f, 0.5f, 0.26f, 0.01f), (0.022f, 0.5f, 0.26f, 0.01f));
        Balls(m, Palette.BlossomDeep, (-0.12f, 0.66f, 0.06f, 0.05f), (0.12f, 0.66f, 0.06f, 0.05f));
        // The middles of these balls lie about 0.2 from that of the body, within its radius of
        // 0.22, so just their outer parts show as red bumps.
        Balls(m, Palette.Red, (0.1f, 0.3f, 0.17f, 0.08f), (-0.08f, 0.18f, 0.17f, 0.07f));
    }
}
