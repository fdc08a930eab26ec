using System.Globalization;
using System.Reflection;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Saves;

/// <summary>
/// Makes records of a table's rows. The first row of each file names the fields, each further row fills one record:
/// <code>
/// key | name | price
/// CAT | Cat  | 120
/// </code>
/// Where a cell is empty, the field keeps its initial value.
/// </summary>
public static class RecordTable
{
    /// <summary>New records at each call. A row that doesn't fit throws a <see cref="FormatException"/>.</summary>
    public static List<T> Read<T>(TextTable table)
        where T : class, new()
    {
        var records = new List<T>();
        FieldInfo[] fields = [];
        foreach (var row in table.Rows)
        {
            if (fields.Length == 0 || row[0] == fields[0].Name)
            {
                fields = [.. row.Cells.Select(c => typeof(T).GetField(c) ?? throw row.Fault($"names the field \"{c}\", which {typeof(T).Name} lacks"))];
                continue;
            }

            if (row.Cells.Count != fields.Length)
            {
                throw row.Fault($"has {row.Cells.Count} cells instead of {fields.Length}");
            }

            var record = new T();
            for (int i = 0; i < fields.Length; i++)
            {
                if (row[i].Length > 0)
                {
                    fields[i].SetValue(record, Convert.ChangeType(row[i], fields[i].FieldType, CultureInfo.InvariantCulture));
                }
            }

            records.Add(record);
        }

        return records;
    }
}
