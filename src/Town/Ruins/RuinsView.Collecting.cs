/*
 * Plays the collecting of a reward. EntityRuins.Collect raises its events around the giving, so
 * the gains pile up between EffectDelayBegin and EffectDelayEnd instead of showing at once.
 * PlayCollectAnimation takes them, puts the money aside, has EffectStack share the rest among the
 * boxes, and then releases one stack after the other as the boxes open.
 */
namespace Tervik.Town.Ruins;

// The boxes open one after the other, and each lets out what is its own.
partial class RuinsView
{
    const float CoinsDelay = 0.4f, BoxOpeningPause = 0.2f, BoxTime = 2.5f, EndDelay = 1.5f;

    /// <summary>What stands for the gains, by the boxes that are shown. What has no box stays among the gains.</summary>
    public PlayerItems.EffectStack[] EffectStack(PlayerItems.EffectStack gains)
    {
        gains.Stack.Remove(gains.FirstOrDefault(IsMoney)!);
        var count = gains.Stack.Count;
        // ShowBoxes may have been stopped halfway, with fewer boxes out than there are gains.
        if (count != ActivePresents.Count)
            RefreshBoxes(count);
        var boxes = ActivePresents.ConvertAll(_ => new PlayerItems.EffectStack()).ToArray();
        if (boxes.Length == 0)
            return boxes;
        var isCrowded = count > boxes.Length;
        // From the end, so that RemoveAt doesn't shift the gains still to come.
        for (var i = count - 1; i >= 0; i--)
        {
            var gain = gains.Stack[i];
            if (isCrowded && gain.Count < 0)
            {
                gain.Object = SceneObject;
                continue;
            }
            // With as many boxes as gains, each gain gets its own. Five gains for three boxes go
            // round: the indexes 4, 3, 2, 1, 0 land in the boxes 0, 1, 2, 0, 1.
            var box = isCrowded ? (count - 1 - i) % boxes.Length : i;
            gains.Stack.RemoveAt(i);
            boxes[box].Stack.Add(gain with { Count = isCrowded ? 1 : gain.Count, Object = ActivePresents[box].SceneObject, Type = isCrowded || !IsNews(gain) ? DisplayType.Drop : DisplayType.Popup });
        }
        return boxes;
    }

    IEnumerator PlayCollectAnimation()
    {
        isPlayingAnim = true;
        foreach (var effect in LevelUpEffects)
            effect.Play();
        var gains = PlayerItems.EffectDelayEnd();
        var money = new PlayerItems.EffectStack();
        // Has to come before EffectStack, which takes a coin gain out of the list.
        if (gains.LastOrDefault(IsMoney) is { } coins)
            money.Stack.Add(coins with { Object = Owner!.BubbleNode?.SceneObject, Type = DisplayType.Drop });
        var boxes = EffectStack(gains);
        PlayerItems.EffectDelayExecute(gains, 0);
        // The money is first, then one stack for each box in the order of ActivePresents, which
        // the loop below relies on.
        var waiting = new Queue<PlayerItems.EffectStack>([money, .. boxes]);
        try
        {
            yield return Wait.Seconds(CoinsDelay);
            PlayerItems.EffectDelayExecute(waiting.Dequeue(), 0);
            Bubbles.HideAll(Owner!.BubbleNode);
            // A copy, since a change to the list during the pauses would break the enumeration.
            foreach (var box in ActivePresents.ToList())
            {
                box.Play("Open");
                box.SceneObject.GetInChildren<Present>()?.OpenUp();
                yield return null;
                PlayerItems.EffectDelayExecute(waiting.Dequeue(), 0);
                this.CallTimeout(() => Effects.Play(box.Transform.Position, "Puff"), BoxTime);
                yield return Wait.Seconds(BoxOpeningPause);
            }
        }
        finally
        {
            // Whatever is hidden in the middle of this, the counters have to tell the truth.
            while (waiting.TryDequeue(out var left))
                PlayerItems.EffectDelayExecute(left, 0);
        }
        ActivePresents.Clear();
        HaveRewardsEffects.IsOn = Owner.HasReward;
        ShowIdle();
        yield return Wait.Seconds(EndDelay);
        isPlayingAnim = false;
    }

    static bool IsMoney(PlayerItems.OnItemUpdateStack gain) => gain.ID == Item.CoinID;

    /// <summary>Whether a piece of a collection is found for the first time.</summary>
    bool IsNews(PlayerItems.OnItemUpdateStack gain) =>
        Owner!.EntityLaboratory is { } laboratory && laboratory.IsCollectionsItem(gain.ID) && !laboratory.IsCollected(gain.Data!);
}
