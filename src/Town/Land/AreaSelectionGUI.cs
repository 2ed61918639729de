/*
 * Turns a tap on an area into one answer, with the cases tested in a fixed order. An area with a
 * finish time is unlocked if DoUnlock allows it, and otherwise the progress window opens with its
 * speed-up actions. For the rest, level, EnabledForOpen and the controller's reason are tested in
 * turn, and only an area that passes all three reaches the purchase dialog. Init is to be called
 * once, since a second call would make Answer run twice for a tap.
 */
namespace Tervik.Town.Land;

/// <summary>Answers a tap on closed land: sells it, opens it when it has been cleared, or tells what is missing.</summary>
public static class AreaSelectionGUI
{
    const float MessageTime = 1;

    public static void Init() => AreaManager.OnAreaSelected += Answer;

    static void Answer(Area area)
    {
        if (area.UnlockFinishTime > 0)
        {
            AreaManager.ShowHighlight(area);
            if (!area.DoUnlock())
                GUIManager.GetWindow<UIProgressInterface>()?.Open(area.UnlockFinishTime, area.UnlockTimeCashed, "area".Localize(), area.SpeedUp, null, area.SpeedUpTapTap);
            return;
        }
        // An area of level 5 turns away a player of level 4 and lets one of level 5 go on.
        if (Player.Current.level < area.Level)
            SoaringText.Show(Language.Get(SoaringText.needLevelKey, $"{area.Level}"), MessageTime);
        else if (!area.EnabledForOpen)
        {
            // Returns afterwards, because the highlight at the end would move the mark from the
            // neighbour back to the tapped area.
            ShowWhatComesFirst(area);
            return;
        }
        else if (AreaManager.Controller.GetAreaUnlockable(area) is { } reason)
            SoaringText.Show(reason, MessageTime);
        else
            Sell(area);
        AudioController.Play(AudioController.SoundUITap, 1);
        AreaManager.ShowHighlight(area);
    }

    static void ShowWhatComesFirst(Area area)
    {
        if (area.Neighbours.FirstOrDefault(neighbour => neighbour.EnabledForOpen) is not { } first)
            return;
        SoaringText.Show("NeighboursFirst".Localize(), MessageTime);
        AreaManager.ShowHighlight(first);
        GameCamera.Instance.Show(first.Center, 0, false);
    }

    static void Sell(Area area)
    {
        var text = "expand_territory_text".Localize();
        if (area.UnlockTime >= 1)
            text += "\n" + Language.Get("expand_territory_time", Language.SecToTime(area.UnlockTime));
        UIDialog.Show("expand_territory_name".Localize(), Unmark, new UIDialog.Label(text), new UIDialog.ItemListBuy(area.Price), new UIDialog.ButtonConfirm(() =>
        {
            Unmark();
            area.DoUnlock();
        }));
    }

    static void Unmark() => AreaManager.ShowHighlight(null);
}
