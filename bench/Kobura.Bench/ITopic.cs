namespace Kobura.Bench;

/// <summary>Classes that implement this are found automatically.</summary>
public interface ITopic
{
    IEnumerable<Row> Measure();
}
