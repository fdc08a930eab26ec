/*
 * Defines four kinds of tree as shared data and binds them to template names. Each Tree is made
 * once in a static field, and its near template reaches it through Build. Round, Cherry and Tall
 * also serve a far template through BuildFar, so a change to their numbers reaches both. PlantFar
 * works from the other side: it picks a far template by name, so its strings have to match the
 * attributes here.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Trees
{
    private static readonly Tree Round = new(
        new Vector3(0f, 3.65f, 0f),
        [
            new(0f, 3.85f, 0f, 1.35f), new(0.95f, 3.35f, 0.3f, 0.95f), new(-0.9f, 3.45f, 0.35f, 1f), new(0.2f, 3.15f, -0.95f, 0.9f),
            new(-0.1f, 3.25f, 0.95f, 0.95f), new(0.5f, 4.55f, -0.2f, 0.85f), new(-0.55f, 4.45f, 0.2f, 0.8f),
        ],
        2.2f, 0.17f, (Palette.LeafDeep, Palette.Leaf, Palette.LeafLight));

    private static readonly Tree Cherry = new(
        new Vector3(0f, 3.4f, 0f),
        [
            new(0f, 3.9f, 0f, 1.25f, 0.85f), new(1.5f, 3.25f, 0.25f, 1.05f, 0.8f), new(-1.45f, 3.35f, 0.45f, 1.1f, 0.8f), new(0.35f, 3.25f, -1.45f, 1.05f, 0.8f),
            new(-0.25f, 3.15f, 1.5f, 1f, 0.8f), new(0.8f, 4.35f, 0.55f, 0.85f, 0.85f), new(-0.8f, 4.3f, -0.5f, 0.9f, 0.85f),
        ],
        2.25f, 0.2f, (Color.Lerp(Palette.BlossomDeep, Palette.Blossom, 0.4f), Color.Lerp(Palette.Blossom, Palette.White, 0.15f),
            Color.Lerp(Palette.Blossom, Palette.White, 0.75f)), isBlossom: true);

    /// <summary>
    /// The first four entries climb from 2.3 to 5.3 while their fourth number falls from 1.15 to
    /// 0.6, so the crown narrows towards the top. The colours sit one step darker than those of
    /// Round.
    /// </summary>
    private static readonly Tree Tall = new(
        new Vector3(0f, 3.4f, 0f),
        [
            new(0f, 2.3f, 0f, 1.15f), new(0.1f, 3.2f, 0.1f, 1.1f, 1.2f), new(-0.05f, 4.3f, -0.05f, 0.9f, 1.3f), new(0f, 5.3f, 0f, 0.6f, 1.5f),
            new(0.5f, 2.6f, 0.4f, 0.8f), new(-0.5f, 2.7f, -0.4f, 0.8f),
        ],
        1.4f, 0.14f, (Palette.LeafDeep.Shade(0.9f), Palette.LeafDeep, Palette.Leaf));

    private static readonly Tree Willow = new(
        new Vector3(0f, 3.7f, 0f),
        [
            new(0f, 4f, 0f, 1.3f, 0.75f), new(1.15f, 3.75f, 0.3f, 1f, 0.7f), new(-1.1f, 3.8f, 0.4f, 1.05f, 0.7f), new(0.3f, 3.75f, -1.15f, 1f, 0.7f),
            new(-0.2f, 3.7f, 1.2f, 1f, 0.7f),
        ],
        2.1f, 0.145f, (Palette.LeafDeep, Color.Lerp(Palette.Leaf, Palette.Mustard, 0.15f), Palette.LeafLight), strands: 90);

    [Template("props/tree-round")]
    public static void BuildRound(SceneObject it) => Round.Build(it);

    [Template("props/tree-cherry")]
    public static void BuildCherry(SceneObject it) => Cherry.Build(it);

    [Template("props/tree-tall")]
    public static void BuildTall(SceneObject it) => Tall.Build(it);

    [Template("props/tree-willow")]
    public static void BuildWillow(SceneObject it) => Willow.Build(it);

    [Template("props/far-tree-round")]
    public static void BuildFarRound(SceneObject it) => Round.BuildFar(it);

    [Template("props/far-tree-cherry")]
    public static void BuildFarCherry(SceneObject it) => Cherry.BuildFar(it);

    [Template("props/far-tree-tall")]
    public static void BuildFarTall(SceneObject it) => Tall.BuildFar(it);

    /// <summary>Models the most frequent kinds in advance, so that the first tree doesn't delay a frame.</summary>
    internal static void Prepare()
    {
        // Willow isn't in this list, so it gets no head start here.
        foreach (var tree in (ReadOnlySpan<Tree>)[Round, Cherry, Tall])
        {
            tree.Prepare();
        }
    }

    internal static void PlantFar(Model m, Vector3 at, float scale, int number)
    {
        // The order of the tests matters: 9 passes both of them and becomes a cherry. The numbers
        // 0 to 35 give 4 cherries, 8 tall trees and 24 round ones.
        string kind = number % 9 == 0 ? "cherry" : number % 4 == 1 ? "tall" : "round";
        // Willow has no far template, so kind must stay one of the three names above. The same
        // number gives the same tree again, and the step of 47 turns neighbours differently.
        m.Thing($"props/far-tree-{kind}", at, number * 47f, scale);
    }
}
