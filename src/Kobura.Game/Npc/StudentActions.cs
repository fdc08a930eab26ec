/*
 * Supplies the menu rows for a student. The rows hold only actions, and camera, reader and
 * functions are looked up when one is chosen, not when the menu is built.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>What the player can do with a student who is near.</summary>
internal static class StudentActions
{
    /// <summary>
    /// Null if the component isn't there; the rows call it with a null check, so choosing one then
    /// does nothing.
    /// </summary>
    private static MyLuaFunctions? Functions => DialogueManager.Instance.Object.Get<MyLuaFunctions>();

    [MenuRows("STUDENT")]
    private static IEnumerable<ActionRow> Rows(SceneObject girl) =>
    [
        new("Talk", () => UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>()?.AddressGirl(girl), "chat"),
        new("Come with me", () => Functions?.AIShouldFollowPlayerLogic(girl), "friend"),
        new("Stay here", () => Functions?.AIShouldStopFollowPlayerLogic(girl), "stop"),
        new("Sit down", () => Functions?.AIShouldSitDownLogic(girl), "sit"),
        new("Pose for a picture", () => girl.GetOrAdd<Poser>().Next(), "camera"),
    ];
}
