/*
 * Looks up how much room an animal needs and how fast it walks, filling gaps in the text table
 * with the edition's usual values.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <param name="Radius">Room that the animal needs around its middle, in metres.</param>
/// <param name="Speed">Speed of a walk in metres a second.</param>
internal readonly record struct AnimalPace(float Radius, float Speed)
{
    /// <summary>
    /// One row may list several names separated by spaces, and each gets the row's numbers. A name
    /// listed twice makes ToDictionary throw.
    /// </summary>
    private static readonly Lazy<Dictionary<string, (float? Radius, float? Speed)>> Table = new(static () => TextTable.Read("pet-paces").Rows
        .SelectMany(static r => r[0].Split(' ').Select(name => (name, (Number(r[1]), Number(r[2]))))).ToDictionary(static r => r.name, static r => r.Item2));

    public static AnimalPace Of(SceneObject animal)
    {
        var usual = EditionHas.SchoolCats ? new AnimalPace(0.35f, 1.2f) : new AnimalPace(0.6f, 1.35f);
        // An unlisted name yields two nulls, so both usual values apply.
        var own = Table.Value.GetValueOrDefault(animal.Name.Replace("(Clone)", "", StringComparison.Ordinal));
        return new AnimalPace(own.Radius ?? usual.Radius, own.Speed ?? usual.Speed);
    }

    private static float? Number(string cell) => cell.Length == 0 ? null : float.Parse(cell, CultureInfo.InvariantCulture);
}
