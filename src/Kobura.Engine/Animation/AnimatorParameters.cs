/*
 * Gives each parameter name a fixed index. Entries are only appended, so the indices held by
 * conditions and by the animators' value arrays stay valid.
 */
namespace Kobura.Engine;

public enum AnimatorParameterKind { Float, Int, Bool, Trigger }

public sealed class AnimatorParameters
{
    private readonly Dictionary<string, int> _byName = [];
    private readonly List<(string Name, AnimatorParameterKind Kind)> _all = [];

    public IReadOnlyList<(string Name, AnimatorParameterKind Kind)> All => _all;

    public void Add(AnimatorParameterKind kind, params IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            // A repeated name keeps its first index and kind.
            if (_byName.TryAdd(name, _all.Count))
            {
                _all.Add((name, kind));
            }
        }
    }

    public int IndexOf(string name) => _byName.GetValueOrDefault(name, -1);
}
