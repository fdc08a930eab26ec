using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>
/// All girls in rows on the square beside the start scene's terrace, as the view "NPCS" sees them. They are there only
/// while somebody looks, so the start menu pays nothing for them.
/// </summary>
internal sealed class GirlsLineUp(World world)
{
    public const string View = "NPCS";

    /// <summary>Girls in one row.</summary>
    private const int InRow = 6;
    private static readonly Vector3 Middle = new(1.6f, 0.02f, 41.6f);
    private readonly Dictionary<string, SceneObject> _girls = [];

    /// <summary>Lets the chosen ones take their places, in the order of the list.</summary>
    public void Show(JSONQuessas girls)
    {
        Clear();
        foreach (var girl in girls.jsonQuessasList.Where(static g => g.spawn))
        {
            var one = world.Create(girl.key);
            one.Transform.SetPositionAndRotation(Place(_girls.Count), Angles.ToRotation(0f, -90f, 0f));
            one.Dress(SchoolPeople.LookOf(girl));
            _girls[girl.key] = one;
        }
    }

    /// <summary>Lets one of them make a movement.</summary>
    public void Play(string girl, string movement) => _girls.GetValueOrDefault(girl)?.Get<Animator>()?.Play(movement);

    public void Clear()
    {
        foreach (var girl in _girls.Values)
        {
            girl.Destroy();
        }

        _girls.Clear();
    }

    /// <summary>Every other row stands in the gaps of the one before it.</summary>
    private static Vector3 Place(int i)
    {
        int row = i / InRow;
        float aside = (i % InRow) - ((InRow - 1) / 2f) + (row % 2 == 0 ? 0.25f : -0.25f);
        return Middle + new Vector3(row * 1.5f, 0f, -aside * 0.85f);
    }
}
