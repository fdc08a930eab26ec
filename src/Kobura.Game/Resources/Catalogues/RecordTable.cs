using System.Globalization;
using System.Reflection;

namespace Kobura.Game.Resources.Catalogues;

/// <summary>
/// Reads tables that come with the game into records. The first row names the fields, each further row fills one record:
/// <code>
/// key | name | price
/// CAT | Cat  | 120
/// </code>
/// An empty place keeps the field's own value. Lines that begin with "#" are notes.
/// </summary>
public static class RecordTable
{
    /// <summary>New records at each call; a row that doesn't fit throws a <see cref="FormatException"/> that names it.</summary>
    public static List<T> Read<T>(string text)
        where T : class, new()
    {
        var records = new List<T>();
        FieldInfo[]? fields = null;
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#')
            {
                continue;
            }

            string[] places = line.Split('|', StringSplitOptions.TrimEntries);
            if (fields is null)
            {
                fields = [.. places.Select(static p => typeof(T).GetField(p) ?? throw new FormatException($"{typeof(T).Name} has no field \"{p}\""))];
                continue;
            }

            if (places.Length != fields.Length)
            {
                throw new FormatException($"\"{line}\" has {places.Length} places instead of {fields.Length}");
            }

            var record = new T();
            for (int i = 0; i < places.Length; i++)
            {
                if (places[i].Length > 0)
                {
                    fields[i].SetValue(record, Convert.ChangeType(places[i], fields[i].FieldType, CultureInfo.InvariantCulture));
                }
            }

            records.Add(record);
        }

        return records;
    }
}
