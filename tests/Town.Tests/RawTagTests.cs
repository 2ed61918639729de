/*
 * Goes through the shop, the level feasts, the item hints and the quests in a given language and
 * gathers each shown text that still contains the mark "#!#". The Read methods open one thing
 * after another and hand it to Read, which adds to the shared set. The test fails at the end with
 * the whole list, not at the first find.
 */
namespace Tervik.Town.Tests;

/// <summary>Opens what tells the player about things, and reads it.</summary>
public class RawTagTests : TownRun
{
    /// <summary>
    /// A set, because the same text turns up in many places and should be listed once, in a steady
    /// order.
    /// </summary>
    readonly SortedSet<string> raw = [];

    [Theory]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void Every_hint_shop_page_feast_and_quest_is_in_words(LanguageCode language)
    {
        Enter();
        Language.CurrentLanguage = language;
        ReadShop();
        // The shop is read at the starting level and again at the highest one, as its texts may
        // depend on the level.
        Player.Current.level = PlayerExperience.Maxlevel;
        ReadShop();
        ReadFeasts();
        ReadHints();
        ReadQuests();
        Assert.True(raw.Count == 0, string.Join("\n", raw));
    }

    void ReadShop()
    {
        ShopWindow.Show();
        var shop = ShopWindow.instance!;
        foreach (var entity in shop.Categories.SelectMany(page => page.SubCategories).SelectMany(page => page.entetys).Select(id => EntityDatabase.Instance[id]!))
        {
            shop.changeCategory(entity);
            shop.HintShow(entity, shop.Transform.Position);
            Read(shop);
        }
    }

    void ReadFeasts()
    {
        // Starts at 2, the first level that can be reached by rising.
        for (var level = 2; level <= PlayerExperience.Maxlevel; level++)
        {
            UILevelUpInterface.Show(level);
            var feast = GUIManager.GetWindow<UILevelUpInterface>()!;
            Read(feast);
            foreach (var card in feast.SceneObject.GetAllInChildren<ItemPrefab>())
            {
                card.ShowHint();
                Read(GUIManager.GetWindow<UIItemHint>()!);
            }
            GUIManager.CloseAllWindows(forced: true);
        }
    }

    void ReadHints()
    {
        var hint = GUIManager.GetWindow<UIItemHint>()!;
        foreach (var item in ItemDatabase.Instance)
        {
            hint.Init(item, null);
            Read(hint);
        }
    }

    void ReadQuests()
    {
        var window = GUIManager.GetWindow<QuestsInterface>()!;
        foreach (var quest in QuestDatabase.Instance!)
        {
            QuestManager.Current.QuestBegin(quest);
            window.Open(QuestManager.Current.GetActive(quest), false);
            // Gives the window a moment to fill in its texts before they are read.
            Play(0.2);
            Read(window);
        }
    }

    void Read(Component part) =>
        raw.UnionWith(part.SceneObject.GetAllInChildren<Text>().Select(text => text.Shown).Where(text => text.Contains("#!#")));
}
