using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;

namespace Kobura.ServerTests.Web;

/// <summary>A form that makes up each field when an action looks for it, and notes the fields' names.</summary>
/// <param name="valueOf">The value of a field; null to leave the field out.</param>
internal sealed class SpoiltForm(Func<string, string?> valueOf) : IFormCollection
{
    private readonly Dictionary<string, string?> _fields = [];

    public int Count => _fields.Count;

    public ICollection<string> Keys => _fields.Keys;

    public IFormFileCollection Files { get; } = new FormFileCollection();

    public StringValues this[string key] => TryGetValue(key, out var value) ? value : StringValues.Empty;

    public bool ContainsKey(string key) => TryGetValue(key, out _);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out StringValues value)
    {
        if (!_fields.TryGetValue(key, out string? text))
        {
            _fields[key] = text = valueOf(key);
        }

        value = text;
        return text is not null;
    }

    public IEnumerator<KeyValuePair<string, StringValues>> GetEnumerator() => Keys.Select(k => KeyValuePair.Create(k, this[k])).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
