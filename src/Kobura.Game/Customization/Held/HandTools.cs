/*
 * Draws the hand tools from simple shapes and registers each under its path in the catalogue. Add
 * also gives every object made from the path a component that turns it while it is held:
 * HeldByBoth lines a stick up with both palms, and HeldLevel keeps a thing upright. The pencil is
 * registered without such a component.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Customization;

/// <summary>The origin of each model is where the right hand holds it.</summary>
internal static class HandTools
{
    public const string Broom = "Hand tools/BROOM", Spade = "Hand tools/SPADE", Pencil = "Hand tools/PENCIL", Cactus = "Hand tools/CACTUS", Bun = "Hand tools/BUN";

    [CatalogueFamily("hand-tools")]
    public static void AddTo(Catalogue catalogue)
    {
        // Y has to run up the stick, because HeldByBoth turns that axis from the left palm towards
        // the right one. With the right hand at 0, the stick reaches 0.2 above it and the lowest
        // block ends 0.76 below it.
        Add<HeldByBoth>(catalogue, Broom, static m =>
        {
            m.Rod(Palette.WoodLight, new(0f, 0.2f, 0f), new(0f, -0.6f, 0f), 0.013f, 10);
            m.Paint(Palette.Coral).Block(new(-0.1f, -0.64f, -0.025f), new(0.1f, -0.59f, 0.025f), 0.012f);
            m.Paint(Palette.Mustard).Block(new(-0.115f, -0.76f, -0.03f), new(0.115f, -0.64f, 0.03f), 0.01f);
        });
        Add<HeldByBoth>(catalogue, Spade, static m =>
        {
            m.Rod(Palette.WoodLight, new(0f, 0.04f, 0f), new(0f, -0.48f, 0f), 0.014f, 10);
            m.Rod(Palette.Coral, new(-0.05f, 0.05f, 0f), new(0.05f, 0.05f, 0f), 0.014f, 10);
            m.Paint(Palette.Metal).Block(new(-0.075f, -0.68f, -0.008f), new(0.075f, -0.46f, 0.008f), 0.006f);
        });
        catalogue.AddThing(Pencil, static m =>
        {
            m.Rod(Palette.Mustard, new(0f, 0.1f, 0f), new(0f, -0.01f, 0f), 0.006f, 8);
            m.Paint(Palette.Coral).Ball(new(0f, 0.1f, 0f), new Vector3(0.007f), 1);
        });
        // The lowest rod runs from -0.04 to 0.04, so the hand holds it around its middle and the
        // rest stands above.
        Add<HeldLevel>(catalogue, Cactus, static m =>
        {
            m.Rod(Palette.Coral, new(0f, -0.04f, 0f), new(0f, 0.04f, 0f), 0.042f, 12);
            m.Rod(Palette.Coral.Shade(1.1f), new(0f, 0.03f, 0f), new(0f, 0.048f, 0f), 0.05f, 12);
            m.Paint(Palette.Leaf).Ball(new(0f, 0.1f, 0f), new Vector3(0.042f, 0.062f, 0.042f), 2);
            m.Paint(Palette.Leaf).Ball(new(0.045f, 0.11f, 0f), new Vector3(0.018f, 0.026f, 0.018f), 1);
            m.Paint(Palette.BlossomDeep).Ball(new(0f, 0.165f, 0f), new Vector3(0.016f, 0.012f, 0.016f), 1);
        });
        Add<HeldLevel>(catalogue, Bun, static m =>
        {
            m.Rod(Palette.Cream, new(0f, -0.005f, 0f), new(0f, 0.02f, 0f), 0.06f, 14);
            m.Paint(Palette.WoodLight).Ball(new(0f, 0.035f, 0f), new Vector3(0.07f, 0.045f, 0.07f), 2);
            m.Paint(Palette.Cream).Ball(new(0f, 0.072f, 0f), new Vector3(0.03f, 0.012f, 0.03f), 1);
        });
    }

    /// <summary>
    /// The Prop is made once for each path and shared by all objects that the template builds,
    /// while each object gets a THeld of its own.
    /// </summary>
    private static void Add<THeld>(Catalogue catalogue, string path, Action<Model> draw)
        where THeld : Component, new()
    {
        var prop = new Prop(draw);
        catalogue.AddTemplate(path, it =>
        {
            prop.Build(it);
            it.Add<THeld>();
        });
    }
}
