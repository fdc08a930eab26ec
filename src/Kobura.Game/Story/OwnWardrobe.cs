/*
 * Offers a prompt at objects that the template "story/own-wardrobe" has tagged, and lets the
 * MyLuaFunctions component on the DialogueManager's object change the clothes.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Story;

public static class OwnWardrobe
{
    private const string Tag = "Wardrobe";

    /// <summary>
    /// Without a costume there is no action, and the text only tells where the look is chosen.
    /// </summary>
    [Listed]
    private static readonly Prompt Dress = new(
        Tag, static (_, _) => MyLuaFunctions.IsInCostume ? "Put on your own clothes" : "You choose your look in the start menu", static (_, _) => Story.WearOwnClothes())
    {
        RangeMetres = 1.8f,
        MiddleHeightMetres = 1.2f,
        NeedsSameRoom = true,
        HasAction = static _ => MyLuaFunctions.IsInCostume,
    };

    private static MyLuaFunctions Story => DialogueManager.Instance.Object.Get<MyLuaFunctions>()!;

    [Template("story/own-wardrobe")]
    public static void Mark(SceneObject it) => it.Tag = Tag;
}
