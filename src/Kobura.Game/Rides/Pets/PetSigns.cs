/*
 * Draws a name above each named pet near the camera. Each late frame first drops the signs of
 * destroyed pets, then, if the walking HUD is whole and a camera is shown, makes missing labels,
 * renews their text and moves them to the pet's place on the screen. The _signs dictionary ties
 * each follower to its label, so labels are reused between frames.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

[PartOf(Home.Map)]
[Screen("pet-signs")]
public sealed class PetSigns : Screen
{
    private const float MostMetresToCamera = 7f, NameHeightMetres = 0.58f;

    private readonly Dictionary<PetFollower, Label> _signs = [];

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => -3;

    protected override Widget Build() => new() { IsClickThrough = true };

    protected override void OnLateFrame(float seconds)
    {
        Root.Visible = Interface.Screen<MapHud>() is { Mode: HudMode.Walking, IsWhole: true };
        // This runs before the early return, so labels of destroyed pets go even while the signs
        // are hidden. The keys are copied first because the loop removes entries.
        foreach (var gone in _signs.Keys.Where(static p => p.IsDestroyed).ToArray())
        {
            _signs.Remove(gone, out var sign);
            sign!.Remove();
        }

        if (!Root.Visible || World.ShownCamera() is not { } view)
        {
            return;
        }

        foreach (PetFollower pet in World.Live<PetFollower>())
        {
            if (pet.Name.Length == 0)
            {
                continue;
            }

            if (!_signs.TryGetValue(pet, out var sign))
            {
                _signs[pet] = sign = new Label("") { Anchor = Anchor.Bottom, Verbatim = true, Wrap = false, TextSize = 12f, Role = Roles.Tip };
                Root.Children.Add(sign);
            }

            string owner = pet.Owner.Get<Avatar>() is { IsOwn: false } other ? $"{other.Name}: " : "";
            sign.Text = $"- {owner}{PetKind.Called(pet.Name)} -";
            var head = pet.Transform.Position + new Vector3(0f, NameHeightMetres * pet.Transform.LocalScale.Y, 0f);
            var at = view.ToView(head, Interface.Size.X / Interface.Size.Y);
            // The label is anchored at the bottom, hence the shift from the middle in X and from
            // the lower edge in Y. On a screen 1000 by 500, a view point of (0.75, 0.4) gives
            // (250, -300).
            sign.Shift = new Vector2((at.X - 0.5f) * Interface.Size.X, (at.Y - 1f) * Interface.Size.Y);

            sign.Visible = view.Object.Get<DialogueReader>()?.Target != pet.Object && at is { Z: > 0f, X: > 0.02f and < 0.98f }
                && Vector3.Distance(view.Transform.Position, head) < MostMetresToCamera && !Disguise.IsInvisible(pet.Owner)
                && Interface.Screen<MapHud>()?.Covers(sign) != true;
        }
    }
}
