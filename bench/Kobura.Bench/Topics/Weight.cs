/*
 * Measures the yard's memory after emptying the folder, against 500 MB.
 */
namespace Kobura.Bench.Topics;

[Counts("weight")]
internal sealed class Weight() : YardWeight(isFirstStart: true, goal: 500);
