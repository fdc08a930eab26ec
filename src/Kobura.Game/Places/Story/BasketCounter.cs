/*
 * Counts balls that fall through a ring. AddTo places a trigger box below the ring; a portable
 * item with a sphere collider that enters it calls Count, which starts the Tell routine unless one
 * is still running. Tell raises the stored total, saves it and shows two messages.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Places.Story;

internal sealed class BasketCounter : Component
{
    private const string TotalKey = "Baskets";

    private const float PauseSeconds = 1.5f;

    private bool _isPaused;

    public static void AddTo(Scene scene, Vector3 ring)
    {
        var basket = scene.Add("GymBasket", ring - new Vector3(0f, 0.3f, 0f));
        basket.Add<BoxCollider>(static c => (c.Size, c.IsTrigger) = (new Vector3(0.36f, 0.16f, 0.36f), true));
        var counter = basket.Add<BasketCounter>();
        basket.Add<TriggerZone>(z => (z.Filter, z.Entered) = (static o => o.Tag == AllStaticMemberVariable.Tag.PORTABLE_ITEM && o.Get<SphereCollider>() is not null, _ => counter.Count()));
    }

    private void Count()
    {
        if (!_isPaused)
        {
            StartRoutine(Tell());
        }
    }

    private IEnumerable<Wait> Tell()
    {
        // Set before the first wait, so a ball that bounces back into the box within 1.5 seconds
        // is not counted again.
        _isPaused = true;
        // Lua numbers arrive as doubles. A missing value counts as 0, so the first basket gives 1.
        int total = (int)(DialogueManager.Instance.Lua[TotalKey] as double? ?? 0.0) + 1;
        QuestManager.Instance.Remember(TotalKey, (double)total);
        // Must follow Remember, or the save would hold the old total.
        QuestManager.Instance.saveStoryModeProgress();
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D("+1 Basket");
        yield return Wait.Seconds(PauseSeconds);
        MotionTextManager.Instance.instentiateTextWithMotion2D($"Total Baskets {total}");
        _isPaused = false;
    }
}
