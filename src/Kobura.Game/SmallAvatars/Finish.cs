/*
 * Applies the saved drawing style to the materials of the own avatar. Choose saves the style and
 * makes sure the component is there; OnFrame then compares style and materials four times a second
 * and repaints when either has changed.
 */
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>Draws the own avatar as its player wants it. Nobody else sees that.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Finish : Component
{
    private const float Gloss = 0.45f, LookEvery = 0.25f;

    /// <summary>
    /// The outline widths from before the first change, needed to bring them back when Outlined is
    /// chosen again.
    /// </summary>
    private readonly Dictionary<Material, float> _outlines = [];
    private IReadOnlyList<Material>? _shown;
    private FinishKind _now;
    /// <summary>
    /// Starts full, so the first frame already looks.
    /// </summary>
    private float _since = LookEvery;

    /// <summary>
    /// The clamp turns a saved number outside the enum into its nearest valid kind.
    /// </summary>
    public static FinishKind Chosen => (FinishKind)Math.Clamp(SaveGame.Instance.newJSON.jsonConfig.smallAvatars.avatarFinish, 0, (int)FinishKind.Material);

    /// <summary>Keeps the choice and shows it on the avatar of the start menu.</summary>
    public static void Choose(World world, FinishKind kind)
    {
        SaveGame.Instance.newJSON.jsonConfig.smallAvatars.avatarFinish = (int)kind;
        SaveGame.Instance.autoSaveReturn();
        Avatar.Own(world)?.Object.GetOrAdd<Finish>();
    }

    protected override void OnStart() => Enabled = AllStaticMemberVariable.BUILD_VW_or_YH;

    /// <summary>Hair gets new materials with each style.</summary>
    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        // Without a Person the counter is not reset, so the search goes on in the next frame.
        if (_since < LookEvery || Object.Get<Person>() is not { } person)
        {
            return;
        }

        _since = 0f;

        Material[] materials = [.. person.Body.Materials, .. Object.AllBelow<HairPiece>().Select(static h => h.Material).OfType<Material>()];
        if (_now == Chosen && _shown is not null && materials.SequenceEqual(_shown))
        {
            return;
        }

        (_now, _shown) = (Chosen, materials);
        foreach (var material in materials)
        {
            // Has to come before the outline is overwritten. On later rounds TryAdd keeps the
            // first width, where a plain assignment could store 0.
            _outlines.TryAdd(material, material.Outline);
            material.Outline = _now == FinishKind.Outlined ? _outlines[material] : 0f;
            material.Gloss = _now == FinishKind.Material && material.Name is "COSTUME" or "HAIR" ? Gloss : 0f;
        }
    }
}
