/*
 * Wraps the girls' records in one object, kept as one record.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed class JSONQuessas : LastingRecord
{
    public List<JSONQuessa> jsonQuessasList = [];
}
