/*
 * Keeps the tree of parts of a handmade thing and the scene objects that show them in step. Load
 * replaces everything, while Add and TakeAway change the tree and the objects together. Version
 * rises with each successful change, so others can notice one by comparing numbers.
 */
using Kobura.Engine;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>Call <see cref="Refresh"/> after changing a part.</summary>
public sealed class BenchThing : Component
{
    private readonly Dictionary<HandmadeThing.Part, SceneObject> _shown = [];

    public HandmadeThing.Tree Parts { get; private set; } = new();

    public int Version { get; private set; }

    /// <summary>Null if the part isn't in the thing or can't be shown by this version of the game.</summary>
    public SceneObject? ObjectOf(HandmadeThing.Part part) => _shown.GetValueOrDefault(part);

    public void Load(HandmadeThing.Tree parts)
    {
        // Copied first, because destroying children may change the list being walked.
        foreach (var child in Object.Children.ToArray())
        {
            child.Destroy();
        }

        _shown.Clear();
        Parts = parts;
        foreach (var part in parts.jsonUserGeneratedItemList)
        {
            Show(part, null);
        }

        Version++;
    }

    /// <param name="under">The part with which the new one moves; null for none.</param>
    public bool Add(HandmadeThing.Part part, HandmadeThing.Part? under = null)
    {
        // Counts the new part's whole branch before anything changes, so a refused branch leaves
        // the thing as it was.
        if (Parts.All.Count() + part.AndBelow.Count() > HandmadeThing.MostParts)
        {
            return false;
        }

        (under?.childrenJSONUserGeneratedItem ?? Parts.jsonUserGeneratedItemList).Add(part);
        Show(part, under);
        Version++;
        return true;
    }

    public void TakeAway(HandmadeThing.Part part)
    {
        if ((ParentOf(part)?.childrenJSONUserGeneratedItem ?? Parts.jsonUserGeneratedItemList).Remove(part))
        {
            // Has to happen while _shown still knows the part; the entries of its branch are
            // removed afterwards.
            ObjectOf(part)?.Destroy();
            foreach (var gone in part.AndBelow)
            {
                _shown.Remove(gone);
            }

            Version++;
        }
    }

    public void Refresh(HandmadeThing.Part part)
    {
        if (ObjectOf(part) is { } it)
        {
            PartObjects.Show(part, it);
            Version++;
        }
    }

    public HandmadeThing.Part? ParentOf(HandmadeThing.Part part) => Parts.All.FirstOrDefault(p => p.childrenJSONUserGeneratedItem.Contains(part));

    /// <summary>
    /// Hangs the part on this component's own transform if there is no parent or the parent isn't
    /// shown. PartObjects reports the objects it makes through the callback, which records them for
    /// ObjectOf.
    /// </summary>
    private void Show(HandmadeThing.Part part, HandmadeThing.Part? under) =>
        PartObjects.Make(part, (under is null ? null : ObjectOf(under))?.Transform ?? Transform, made: (made, it) => _shown[made] = it);
}
