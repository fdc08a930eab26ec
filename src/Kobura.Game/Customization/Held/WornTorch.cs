/*
 * Hangs a torch model on a person's chest and sets the light inside it from a row of the equipment
 * table. One instance holds at most one torch, and each call of Show destroys the old one before
 * making the next.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

internal sealed class WornTorch
{
    // Lights shine in all directions, so one ahead of the person stands in for a beam.
    private const float LightDistanceMetres = 3.5f;

    private const float BatteryRangeFactor = 1.4f;

    private const float Strength = 1.5f;

    private SceneObject? _torch;
    private PointLight? _lamp;

    public static IReadOnlyList<ActionOption> All { get; } = [.. ActionOption.Read("equipment", "Torches")];

    /// <param name="kind">Null puts the torch away.</param>
    public void Show(SceneObject who, ActionOption? kind)
    {
        _torch?.Destroy();
        // The old lamp belonged to the destroyed torch, so it mustn't be kept if the method leaves
        // early.
        _lamp = null;
        _torch = kind is null ? null : ResourceContainer.Instance.Make("HelperObjects", "FLASHLIGHT");
        if (_torch is null || who.Get<Skeleton>()?["Spine2"] is not { } chest)
        {
            return;
        }

        // The position and scale that follow are relative to the chest bone, so the torch moves
        // with it.
        _torch.Transform.SetParent(chest, keepWorld: false);
        _torch.Transform.LocalPosition = new Vector3(0.05f, 0.03f, 0.06f);
        _torch.Transform.LocalScale = new Vector3(0.7f);
        _lamp = _torch.GetBelow<PointLight>();
        if (_lamp is { } light)
        {
            light.IsCarried = true;
            light.Transform.LocalPosition = new Vector3(0f, 0f, LightDistanceMetres);
            // The batteries are looked up in this player's own story, so they lengthen only the
            // own torch: a range of 10 becomes 14. A kind is certain here, since without one there
            // is no torch.
            float fresh = Avatar.IsMine(who) && DialogueManager.Instance.Lua.IsTrue("MiyaneHas/AdditionalBatteries") ? BatteryRangeFactor : 1f;
            (light.Color, light.ReachMetres) = (Color.FromHex(kind!.More[0]), float.Parse(kind.More[1], CultureInfo.InvariantCulture) * fresh);
            light.Strength = Strength;
        }
    }
}
