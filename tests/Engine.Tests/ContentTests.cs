/*
 * Feeds small JSON files from memory to the content loader and checks what comes out: filled
 * objects, copies of templates, opened scenes, or messages with file and line. A test first calls
 * Open with paths and texts, then either asks Assets.LoadAll for the mistakes or fetches something
 * with Assets.Get and looks at its members. The nested types further down are the vocabulary of
 * those files: a "type" in the JSON names one of them or a type of the engine, and their Designer
 * members are what the JSON may set. Their starting values are part of the tests, since they show
 * what stays when a member is not written.
 */
using System.Text;

namespace Tervik.Engine.Tests;

public class ContentTests : FreshRun
{
    [Fact]
    public void Everything_a_designer_can_write_reaches_its_member()
    {
        // The carrot and the turnip name each other, so loading has to cope with a circle. One
        // reference uses the bare file name, the other the path with its folder.
        Open(("goods/carrot.json", """
            {
              "type": "Good", "id": "carrot",
              "price": 2.5, "count": 7, "big": 5000000000, "isRare": true, "title": "Carrot", "kind": "root", "uses": "eat, SELL",
              "place": [1, 2, 3], "color": "#FF8000", "limit": null, "clock": "01:30:00",
              "tags": ["a", "b"], "steps": [1, 2], "weights": { "dry": 1, "wet": 2 }, "names": { "3": "three" },
              "curve": "quadOut", "range": { "right": 9 }, "shape": { "type": "Round", "radius": 3 }, "any": ["x", 1, true],
              "next": "turnip", "others": ["turnip", { "type": "Good", "title": "inline" }], "model": "box"
            }
            """), ("goods/turnip.json", """{ "type": "Good", "next": "goods/carrot" }"""), Box);

        var carrot = Assets.Get<Good>("carrot");
        // Names in JSON match members without regard to case or a leading underscore: "count"
        // reaches Count and "title" reaches _title. The value of big doesn't fit an int, so it
        // must be read as a long.
        Assert.Equal((2.5f, 7, 5_000_000_000, true, "Carrot"), (carrot.price, carrot.Count, carrot.big, carrot.IsRare, carrot._title));
        // Enum names are read without regard to case, and a list with commas joins flags: "eat,
        // SELL" becomes 1 | 2.
        Assert.Equal((Kind.Root, Uses.Eat | Uses.Sell), (carrot.kind, carrot.uses));
        // The limit starts out as 3, so finding null here proves that a written null replaces the
        // starting value.
        Assert.Equal((new(1, 2, 3), Color.Parse("#FF8000"), null, TimeSpan.FromMinutes(90)), (carrot.place, carrot.color, carrot.limit, carrot.clock));
        Assert.Equal(["a", "b"], carrot.tags);
        Assert.Equal([1, 2], carrot.steps);
        // JSON keys are strings, so the "3" has to be turned into the dictionary's int key.
        Assert.Equal((2, "three"), (carrot.weights["wet"], carrot.names[3]));
        Assert.Equal(Ease.QuadOut.At(0.3f), carrot.curve.At(0.3f));
        // Only "right" is written. Left keeps its 4, so an object in JSON fills the member's
        // existing value and leaves the rest alone.
        Assert.Equal((4, 9), (carrot.range.Left, carrot.range.Right));
        Assert.Equal(3, Assert.IsType<Round>(carrot.shape).radius);
        // Where the member's type is only object, the JSON decides: the number 1 arrives as the
        // double 1.0, not as an int.
        Assert.Equal(["x", 1.0, true], carrot.any);
        // References lead to the one shared instance and not to equal copies, also around the
        // circle back to the carrot.
        Assert.Same(Assets.Get<Good>("goods/turnip"), carrot.next);
        Assert.Same(carrot, carrot.next!.next);
        // A list may mix references with objects written in place. The turnip has no title and so
        // shows the starting "".
        Assert.Equal(["", "inline"], carrot.others.Select(other => other._title));
        Assert.Equal("box", carrot.model!.Id);
        // OnLoad must have run for referenced assets and also for the Good written inside the
        // list, which has no file of its own.
        Assert.True(carrot.IsLoaded && carrot.next.IsLoaded && carrot.others[1].IsLoaded);
    }

    /// <summary>
    /// Each row is one faulty member and the message it must give. Some messages come from
    /// elsewhere than the loader: the one for an empty title is thrown by the setter of _title, and
    /// the one for "noon" is the text of .NET's own exception. The count of 3000000000 is whole but
    /// above int's largest value, 2147483647. The list for a missing shape type leaves out the
    /// abstract Shape and has Oval twice, because Flat and Tall each hold one.
    /// </summary>
    [Theory]
    [InlineData("\"price\": \"cheap\"", "expected a number")]
    [InlineData("\"count\": 1.5", "expected a whole number")]
    [InlineData("\"count\": 3000000000", "the number is too large or too small here")]
    [InlineData("\"kind\": \"leaf\"", "expected one of Root, Fruit")]
    [InlineData("\"place\": [1, 2]", "expected [x, y, z]")]
    [InlineData("\"prise\": 1", "Good has no \"prise\"; did you mean \"price\"?")]
    [InlineData("\"price\": 1, \"price\": 2", "\"price\" is given twice")]
    [InlineData("\"next\": \"carot\"", "there is no Good \"carot\"; did you mean \"carrot\"?")]
    [InlineData("\"shape\": { \"type\": \"Rond\" }", "there is no Shape of type \"Rond\"; did you mean \"Round\"?")]
    [InlineData("\"shape\": { }", "a \"type\" is missing; expected one of Round, Oval, Oval")]
    [InlineData("\"title\": \"\"", "A title can't be empty.")]
    [InlineData("\"clock\": \"noon\"", "String 'noon' was not recognized as a valid TimeSpan.")]
    [InlineData("\"tags\": \"a\"", "expected a list, [...]")]
    [InlineData("\"weight\": -1", "expected 0.5 or more")]
    [InlineData("\"nextByName\": \"carot\"", "there is no Good \"carot\"; did you mean \"carrot\"?")]
    [InlineData("\"tags\": [\"a\", null]", "null makes no sense here")]
    [InlineData("\"title\": null", "Good needs a \"title\"")]
    [InlineData("\"weights\": { \"dry\": 1, \"dry\": 2 }", "\"dry\" is given twice")]
    [InlineData("\"shape\": { \"type\": \"Oval\" }", "\"Oval\" may mean Tervik.Engine.Tests.ContentTests.Flat.Oval or Tervik.Engine.Tests.ContentTests.Tall.Oval")]
    public void A_mistake_is_told_with_its_place(string line, string message)
    {
        // The row's text becomes the third line of the file, which is why the place is always (3).
        // Comparing with a list of one also proves that a mistake brings no further errors with
        // it.
        Open(("carrot.json", $"{{\n  \"type\": \"Good\",\n  {line}\n}}"));
        Assert.Equal([$"content/carrot.json(3): {message}"], Assets.LoadAll().Select(error => error.ToString()));
    }

    /// <summary>
    /// A component may be called by its full name or without the word it shares with its base, so
    /// "Scale" is enough for TweenScale. The shared word alone, or no name at all, must find
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("TweenScale", typeof(TweenScale))]
    [InlineData("Scale", typeof(TweenScale))]
    [InlineData("Tween", null)]
    [InlineData("", null)]
    public void A_component_is_called_by_what_makes_it_different_from_its_base(string name, Type? type) =>
        Assert.Equal(type == null ? [] : [type], TypeCatalog.Find(name, typeof(Component)));

    /// <summary>
    /// Two classes end in Box. PostBox becomes "Box" by dropping "Post", but PostLongBox would have
    /// to drop "PostLong", so only the first may be found even when the search spans every object.
    /// </summary>
    [Fact]
    public void A_short_name_means_the_class_of_which_nothing_else_is_left_out() =>
        Assert.Equal([typeof(PostBox)], TypeCatalog.Find("Box", typeof(object)));

    /// <summary>
    /// "Oval" alone fits two classes. Putting the enclosing class in front picks one, just as the
    /// message about an ambiguous name suggests by giving full names.
    /// </summary>
    [Fact]
    public void More_of_its_name_tells_a_class_from_another() =>
        Assert.Equal([typeof(Tall.Oval)], TypeCatalog.Find("Tall.Oval", typeof(Shape)));

    /// <summary>
    /// Whole words are dropped, at the start or at the end: AnimatorState loses "Animator",
    /// AudioClip loses "Clip". Animator and AnimationClip share only the letters "Animat", which is
    /// no whole word, so that name stays complete.
    /// </summary>
    [Theory]
    [InlineData(typeof(AnimatorState), typeof(AnimatorController), "State")]
    [InlineData(typeof(ContentError), typeof(ContentFiles), "Error")]
    [InlineData(typeof(AudioClip), typeof(AnimationClip), "Audio")]
    [InlineData(typeof(Round), typeof(Shape), "Round")]
    [InlineData(typeof(Animator), typeof(AnimationClip), "Animator")]
    public void A_type_is_written_without_what_its_name_shares_with_the_expected_one(Type type, Type expected, string name) =>
        Assert.Equal(name, TypeCatalog.ShortName(type, expected));

    [Fact]
    public void All_mistakes_are_told_at_once()
    {
        // Each file is wrong in another way: broken syntax, an unknown type, values of the wrong
        // kind, unknown members and parts, a template that contains itself. The good tree.json is
        // there so that changes to its parts can be wrong.
        Open(
            ("broken.json", "{ \"type\": \"Good\",\n \"price\" 1 }"),
            ("nobody.json", "{ \"type\": \"Godo\" }"),
            ("two.json", "{ \"type\": \"Good\",\n \"steps\": [\"a\", 1, \"b\"],\n \"price\": true }"),
            ("window.json", """
                { "type": "Template", "colour": 1, "components": [{ "type": "Partner", "partner": "Missing" }, { "type": "Image2" }],
                  "children": [
                    { "template": "nothing" },
                    { "template": "window" },
                    { "template": "tree", "children": [{ "name": "Leaf", "rect": {} }, { "name": "Leaf/Bug" }, 5] } ] }
                """),
            ("tree.json", """{ "type": "Template", "children": [{ "name": "Leaf" }] }"""),
            ("models/odd.json", "{ \"parts\": [{ \"ball\": \"x\" }] }"));

        Assert.Equal(
            ["broken(2)", "models/odd(1)", "nobody(1)", "two(2)", "two(3)", "window(1)", "window(1)", "window(1)", "window(3)", "window(4)", "window(5)", "window(5)", "window(5)"],
            Assets.LoadAll().Select(error => $"{error.File["content/".Length..^".json".Length]}({error.Line})").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void What_names_an_unreadable_file_is_not_taken_for_misspelt()
    {
        Open(("carrot.json", "{ \"type\": \"Good\" \"price\": 1 }"), ("parrot.json", "{ \"type\": \"Good\", \"next\": \"carrot\" }"));
        // Index 0 is the missing comma in the carrot itself. The parrot's reference is spelt
        // correctly, so it must not get the "there is no Good" message with its suggestion.
        Assert.Equal("content/parrot.json(1): \"carrot\" has to be mended first", Assets.LoadAll()[1].ToString());
    }

    [Fact]
    public void A_template_refers_to_its_own_parts_and_copies_to_theirs()
    {
        // Shows the ways to refer to something: a path downwards from the object itself, "/" for
        // the root, ".." for the parent, "@" for another template, and a colon before the
        // component wanted. The window and the row also refer to each other across files.
        Open(("window.json", """
            {
              "type": "Template", "rect": { "anchor": "top wide", "size": [-20, 100], "at": [0, -5] },
              "components": [{ "type": "Partner", "partner": "Panel/Button", "friend": "@row", "camera": "Panel:Camera" }],
              "children": [
                {
                  "name": "Panel", "active": false, "layer": "UI", "scale": 2, "components": [{ "type": "Camera", "order": 3 }],
                  "children": [{ "name": "Button", "components": [{ "type": "Partner", "partner": "/", "friend": ".." }] }]
                }
              ]
            }
            """), ("row.json", """{ "type": "Template", "components": [{ "type": "Partner", "friend": "@window" }] }"""));

        Assert.Empty(Assets.LoadAll());
        // Copy returns the component asked for on the copy's root, so the checks below look at the
        // copy and not at the template.
        var window = Assets.Get<Template>("window").Copy<Partner>();
        var button = window.SceneObject.Find("Panel/Button")!;
        // References between parts must lead into the copy. If they still led to the template,
        // each copy would change the shared original.
        Assert.Same(button.Get<Partner>(), window.partner);
        Assert.Same(window, button.Get<Partner>()!.partner);
        Assert.Same(button.Transform.Parent!.SceneObject, button.Get<Partner>()!.friend);
        // A reference with "@" is the exception: it keeps pointing at the other template's own
        // root, which is not copied along.
        Assert.Same(Assets.Get<Template>("row").Root, window.friend);
        Assert.Equal(3, window.camera!.Order);
        // The root has no name in the file and takes the file's. The button writes neither layer
        // nor active and gets both from the panel above it.
        Assert.Equal(("window", Layers.UI, false), (window.SceneObject.Name, button.Layer, button.IsActive));
        var rect = window.SceneObject.Rect!;
        // "top wide" stretches across the upper edge: anchors from (0, 1) to (1, 1), with the
        // pivot in the middle of the top. "at" is then the offset from there.
        Assert.Equal((new(0, 1), Vector2.One, new(0.5f, 1), new(0, -5)), (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition));
    }

    [Fact]
    public void A_template_inside_another_keeps_what_is_not_changed()
    {
        // Three levels build on each other: the dialog holds an ok, which is a changed button. An
        // entry for a child or component that is there already changes it instead of adding a
        // second one.
        Open(("button.json", """
            {
              "type": "Template", "components": [{ "type": "Partner", "partner": "Label", "count": 1 }],
              "children": [{ "name": "Label", "components": [{ "type": "Partner", "count": 2, "range": { "left": 1, "right": 2 } }] }]
            }
            """), ("ok.json", """
            {
              "type": "Template", "template": "button", "components": [{ "type": "Partner", "count": 5 }],
              "children": [{ "name": "Label", "components": [{ "type": "Partner", "range": { "right": 7 } }] }]
            }
            """), ("dialog.json", """
            {
              "type": "Template",
              "children": [
                { "name": "Yes", "template": "ok", "children": [{ "name": "Label", "components": [{ "type": "Partner", "partner": "/No" }] }, { "name": "Extra" }] },
                { "name": "No", "template": "button", "components": [{ "type": "Partner" }] }
              ]
            }
            """));

        Assert.Empty(Assets.LoadAll());
        var dialog = Assets.Get<Template>("dialog").Root;
        var (yes, label) = (dialog.Find("Yes")!.Get<Partner>()!, dialog.Find("Yes/Label")!.Get<Partner>()!);
        // The 5 is from ok.json and replaces the button's 1. The label's count 2 and left 1 still
        // come from button.json, and only right became 7.
        Assert.Equal((5, 2, 1, 7), (yes.count, label.count, label.range.Left, label.range.Right));
        // The button's own reference to "Label" has to find the label below "Yes", wherever the
        // button is placed.
        Assert.Same(label, yes.partner);
        // The dialog wrote "/No" on a part of the ok, and it counts from the dialog's root, not
        // from the root of the template placed there.
        Assert.Same(dialog.Find("No")!.Get<Partner>(), label.partner);
        Assert.NotNull(dialog.Find("Yes/Extra"));
        // The dialog repeats the component's type without any member, which must not give the
        // object two of them.
        Assert.Single(dialog.Find("No")!.GetAll<Partner>());
    }

    [Fact]
    public void What_lies_deeper_can_be_changed_by_its_path_again_and_again()
    {
        // Both small.json and high.json change the same label two levels down, by a path used as
        // its name. Neither change may undo the other, and the single number 0.5 scales all three
        // axes.
        Open(("button.json", """{ "type": "Template", "children": [{ "name": "Face", "children": [{ "name": "Label" }] }] }"""),
            ("small.json", """{ "type": "Template", "template": "button", "children": [{ "name": "Face/Label", "scale": 0.5 }] }"""),
            ("high.json", """{ "type": "Template", "template": "small", "children": [{ "name": "Face/Label", "position": [0, 2, 0] }] }"""));

        Assert.Empty(Assets.LoadAll());
        var label = Assets.Get<Template>("high").Root.Find("Face/Label")!.Transform;
        Assert.Equal((new(0.5f), new(0, 2, 0)), (label.LocalScale, label.LocalPosition));
    }

    [Fact]
    public void What_the_code_counts_on_can_not_be_left_out()
    {
        // The base alone lacks its helper and yet is no mistake, because whoever builds on it may
        // still supply one, as full.json does with ".". It becomes a mistake where poor.json
        // places it unfilled. The nullable member other is never asked for.
        Open(
            ("base.json", """{ "type": "Template", "components": [{ "type": "Needy" }] }"""),
            ("full.json", """{ "type": "Template", "template": "base", "components": [{ "type": "Needy", "helper": "." }] }"""),
            ("poor.json", """{ "type": "Template", "children": [{ "name": "A", "template": "base" }] }"""));
        Assert.Equal(["content/poor.json(1): \"A\": Needy needs a \"helper\""], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void Values_inside_others_need_their_members_too()
    {
        // The first board names its load, the second is empty. One message is expected, so the
        // check goes into each item of a list.
        Open(("shelf.json", """{ "type": "Template", "components": [{ "type": "Shelf", "boards": [{ "load": "." }, { }] }] }"""));
        Assert.Equal(["content/shelf.json(1): Board needs a \"load\""], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void A_template_written_where_it_is_used_is_checked_too()
    {
        // The template has no file of its own but sits in a member of a Good. Its mistake is still
        // found by LoadAll and carries the place in the carrot's file.
        Open(("carrot.json", """{ "type": "Good", "field": { "children": [{ "name": "Row", "scale": "/" }] } }"""));
        Assert.Equal(["content/carrot.json(1): expected [x, y, z]"], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void A_component_needs_its_partner_beside_it()
    {
        // "Beside" means on the same object: the Partner on the child satisfies the child's Lonely
        // but not the root's.
        Open(("window.json", """{ "type": "Template", "components": [{ "type": "Lonely" }], "children": [{ "name": "Happy", "components": [{ "type": "Lonely" }, { "type": "Partner" }] }] }"""));
        Assert.Equal(["content/window.json(1): Lonely needs a Partner beside it"], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void What_a_component_needs_in_its_scene_may_stand_anywhere_there()
    {
        const string Guest = """{ "name": "Guest", "template": "guest" }""";
        // The guest by itself gives no error, since only a whole scene can tell whether a Partner
        // exists. At the party one stands deep inside another root, which is enough; in the forest
        // there is none.
        Open(
            ("guest.json", """{ "type": "Template", "components": [{ "type": "Sociable" }] }"""),
            ("party.json", $$"""{ "type": "SceneTemplate", "objects": [{{Guest}}, { "name": "House", "children": [{ "components": [{ "type": "Partner" }] }] }] }"""),
            ("forest.json", $$"""{ "type": "SceneTemplate", "objects": [{{Guest}}] }"""));
        Assert.Equal(["content/forest.json(1): \"Guest\": Sociable needs a Partner in its scene"], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void A_signal_does_what_the_designer_bound_on_each_copy()
    {
        // The bell binds a method of the component, one on a child with a value, and one with its
        // component's name in front. In the other file all three calls are mistakes: the first is
        // misspelt, the second lacks the number that Add takes.
        Open(("bell.json", """
            {
              "type": "Template",
              "components": [{ "type": "Partner", "rung": [{ "call": "Count" }, { "on": "Lamp", "call": "SetActive", "with": true }, { "call": "Partner.Add", "with": 5 }] }],
              "children": [{ "name": "Lamp", "active": false }]
            }
            """), ("deaf.json", """{ "type": "Template", "components": [{ "type": "Partner", "rung": [{ "call": "Cuont" }, { "call": "Add" }, { "call": "Leave" }] }] }"""));

        Assert.Equal(3, Assets.LoadAll().Count);
        var template = Assets.Get<Template>("bell");
        var (first, second) = (template.Copy<Partner>(), template.Copy<Partner>());
        first.rung.Raise();
        // Count adds 1 and Add adds 5, which makes 6. The second copy stays at 0 with its lamp
        // off, so a copy's signal is bound to its own parts.
        Assert.Equal((6, 0, true, false), (first.count, second.count, first.SceneObject.Find("Lamp")!.IsOn, second.SceneObject.Find("Lamp")!.IsOn));
    }

    [Fact]
    public void A_scene_wakes_in_the_order_of_its_file_and_replaces_the_one_before()
    {
        // A refers to B, which comes later in the file, so all objects must exist before
        // references are resolved. Paths with "/" start at the scene's roots here.
        Open(("town.json", """
            {
              "type": "SceneTemplate",
              "objects": [
                { "name": "A", "components": [{ "type": "Partner", "partner": "/B" }], "children": [{ "name": "A1", "components": [{ "type": "Partner" }] }] },
                { "name": "B", "position": [1, 2, 3], "components": [{ "type": "Partner", "partner": "/A/A1" }] }
              ]
            }
            """));
        // The list is static and outlives a single test, so names from earlier ones have to go
        // first.
        Partner.Woken.Clear();
        var old = new SceneObject("old");
        var screen = new SceneObject("screen");
        // What is moved to the lasting scene survives the change of scenes below, unlike the old
        // object.
        screen.MoveTo(Scenes.Lasting);

        var loading = Assets.Get<SceneTemplate>("town").Load();
        // Load only begins the work. Until frames run, nothing has progressed and the old scene is
        // untouched.
        Assert.Equal((0, false, true), (loading.Progress, loading.IsDone, old.IsAlive()));
        // The limit on frames makes a load that never ends fail the checks below instead of
        // hanging the test.
        for (var i = 0; i < 100 && !loading.IsDone; i++)
            Frames(1);

        // A parent wakes before its children, and a root's whole tree before the next root.
        Assert.Equal(["A", "A1", "B"], Partner.Woken);
        Assert.Equal((false, true, "town", 1f), (old.IsAlive(), screen.IsAlive(), Scenes.Active.Name, loading.Progress));
        var (a, b) = (loading.Scene!.Roots[0], loading.Scene.Roots[1]);
        Assert.Same(b, a.Get<Partner>()!.partner!.SceneObject);
        Assert.Same(a.Find("A1"), b.Get<Partner>()!.partner!.SceneObject);
        Assert.Equal(new(1, 2, 3), b.Transform.Position);

        // LoadBeside removes nothing and leaves the active scene as it is. Finish completes the
        // load at once, without frames in between.
        var beside = Assets.Get<SceneTemplate>("town").LoadBeside().Finish();
        Assert.Equal([loading.Scene, beside], Scenes.Loaded);
        Assert.Same(loading.Scene, Scenes.Active);
    }

    [Fact]
    public void Scenes_open_in_the_order_asked_for_and_their_roots_find_each_other()
    {
        // With 3000 objects the first scene takes far more work than the second, so the small one
        // would overtake it if loads did not wait for each other.
        var objects = string.Join(",", Enumerable.Range(0, 3000).Select(i => $"{{ \"name\": \"{i}\", \"components\": [{{ \"type\": \"Partner\" }}] }}"));
        Open(("large.json", $"{{ \"type\": \"SceneTemplate\", \"objects\": [{objects}] }}"),
            ("small.json", """{ "type": "SceneTemplate", "objects": [{ "components": [{ "type": "Seeker" }] }, { "components": [{ "type": "Partner" }] }] }"""));
        Assets.Get<SceneTemplate>("large").Load();
        var last = Assets.Get<SceneTemplate>("small").Load();
        for (var i = 0; i < 1000 && !last.IsDone; i++)
            Frames(1);
        Frames(2);
        // Each Load replaces what was there, so only the scene asked for last remains.
        Assert.Equal(["small"], Scenes.Loaded.Select(scene => scene.Name));
        // The Seeker stands before the Partner in the file and looks for it while waking. That
        // works only if all roots can be found before the first one wakes.
        Assert.True(Scenes.Find<Seeker>()!.HasFound);
    }

    [Fact]
    public void Placed_things_differ_from_their_definition_in_what_is_written()
    {
        Open(("carrot.json", """{ "type": "Good", "title": "Carrot", "price": 3, "range": { "left": 1 } }"""),
            ("placed.json", """
                { "type": "Placed",
                  "good": { "price": 5, "range": { "right": 9 }, "next": { "type": "Good", "title": "inline" } },
                  "tree": { "scale": 2, "components": [{ "type": "Partner", "count": 7, "partner": "Leaf" }], "children": [{ "name": "Leaf", "active": false }] },
                  "wrong": { "prise": 1 } }
                """));
        // Overrides have no type of their own, so "prise" can only be judged once they are applied
        // to a Good, which Placed.FindMistakes does. The place is still the line where it was
        // written.
        Assert.Equal(["content/placed.json(4): Good has no \"prise\"; did you mean \"price\"?"], Assets.LoadAll().Select(error => error.ToString()));

        var (placed, good) = (Assets.Get<Placed>("placed"), new Good { Count = 4 });
        Copier.CopyMembers(Assets.Get<Good>("carrot"), good);
        placed.good!.ApplyTo(good);
        // Price 5 and right 9 come from the overrides, left 1 from the carrot's definition. The
        // inline Good inside the overrides must have been loaded too.
        Assert.Equal((5, 1, 9, true), (good.price, good.range.Left, good.range.Right, good.next!.IsLoaded));
        // The definition keeps its 3 and the starting 5. Had the copy shared the carrot's Range
        // object, the 9 would show up here.
        Assert.Equal((3, 5), (Assets.Get<Good>("carrot").price, Assets.Get<Good>("carrot").range.Right));

        var tree = new SceneObject("Tree");
        var leaf = new SceneObject("Leaf", tree.Transform).Add<Partner>();
        var partner = tree.Add<Partner>();
        // The same kind of overrides also works on living objects: "Leaf" is found among the
        // tree's children, both as a reference and as a child to switch off.
        placed.tree!.ApplyTo(tree);
        Assert.Equal((7, leaf, false, new Vector3(2)), (partner.count, partner.partner, leaf.IsActive, tree.Transform.LocalScale));
    }

    static readonly (string, string) Box = ("models/box.json", """{ "parts": [{ "box": [1, 1, 1] }] }""");

    [Fact]
    public void A_feature_adds_to_content_that_others_share()
    {
        // An addition joins lists and dictionaries with those already there. A file may hold
        // several additions in an array.
        Open(("goods/carrot.json", """{ "type": "Good", "tags": ["a"], "weights": { "dry": 1 }, "price": 3 }"""),
            ("soup/soup.json", """[{ "addTo": "carrot", "tags": ["b"], "weights": { "wet": 2 } }]"""));

        var carrot = Assets.Get<Good>("carrot");
        Assert.Equal(["a", "b"], carrot.tags);
        Assert.Equal((1, 2, 3), (carrot.weights["dry"], carrot.weights["wet"], carrot.price));
    }

    /// <summary>
    /// Idle is the only state and the controller declares no parameters, so each row names
    /// something that doesn't exist.
    /// </summary>
    [Theory]
    [InlineData("\"transitions\": [{ \"to\": \"Run\" }]", "there is no state \"Run\" to get to")]
    [InlineData("\"transitions\": [{ \"to\": \"Idle\", \"when\": \"IsHungry\" }]", "\"IsHungry\" is asked for but is not among the parameters")]
    [InlineData("\"speedBy\": \"wind\"", "\"wind\" is to set a speed but is not among the parameters")]
    public void An_animator_that_could_not_go_on_is_a_mistake_like_others(string state, string message)
    {
        Open(("cow.json", $$"""{ "type": "AnimatorController", "states": { "Idle": { {{state}} } } }"""));
        // Compares whole errors, so it relies on ContentError being equal by file, line and
        // message.
        Assert.Equal([new ContentError("content/cow.json", 1, message)], Assets.LoadAll());
    }

    [Fact]
    public void An_addition_goes_on_with_a_component_and_brings_others()
    {
        // A component that the house has already is continued, keeping its count of 3 and gaining
        // a partner; a type it lacks is added.
        Open(("house.json", """{ "type": "Template", "components": [{ "type": "Partner", "count": 3 }] }"""),
            ("soup.json", """{ "addTo": "house", "components": [{ "type": "Partner", "partner": "." }, { "type": "AudioListener" }] }"""));
        var house = Assets.Get<Template>("house").Copy();
        var partner = Assert.Single(house.GetAll<Partner>());
        Assert.Equal((3, partner), (partner.count, partner.partner));
        Assert.NotNull(house.Get<AudioListener>());
    }

    /// <summary>
    /// A member written in one place can't be set again by an addition, and a null counts as
    /// setting it: the second row gets the same message as the last.
    /// </summary>
    [Theory]
    [InlineData("\"addTo\": null", "content/soup.json(1): expected the name of what to add to")]
    [InlineData("\"addTo\": \"carrot\", \"price\": null", "content/soup.json(1): \"price\" is set already in content/carrot.json(1)")]
    [InlineData("\"addTo\": \"carot\"", "content/soup.json(1): there is no \"carot\" to add to; did you mean \"carrot\"?")]
    [InlineData("\"addTo\": \"carrot\", \"price\": 4", "content/soup.json(1): \"price\" is set already in content/carrot.json(1)")]
    public void An_addition_never_changes_what_is_written_elsewhere(string addition, string message)
    {
        Open(("carrot.json", """{ "type": "Good", "price": 3 }"""), ("soup.json", $"{{ {addition} }}"));
        Assert.Equal([message], Assets.LoadAll().Select(error => error.ToString()));
    }

    /// <summary>
    /// Paths are relative to the content folder, which is why messages put "content/" before them.
    /// </summary>
    static void Open(params (string Path, string Json)[] texts) =>
        Assets.Open(new(texts.Select(text => (text.Path, Encoding.UTF8.GetBytes(text.Json)))));

    enum Kind { Root, Fruit }

    [Flags]
    enum Uses { None = 0, Eat = 1, Sell = 2 }

    abstract class Shape;

    abstract class Post;

    sealed class PostBox : Post;

    abstract class PostLong : Post;

    sealed class PostLongBox : PostLong;

    sealed class Round : Shape
    {
        [Designer] public int radius;
    }

    /// <summary>
    /// The unusual starting values 4 and 5 let tests tell a member that was kept from one that was
    /// written.
    /// </summary>
    sealed class Range
    {
        [Designer] public int Left = 4, Right = 5;
    }

    sealed class Good : Asset
    {
        string title = "";
        [Designer] public float price;
        [Designer] public int Count { get; set; }
        [Designer] public long big;
        [Designer] public bool IsRare { get; set; }
        /// <summary>
        /// Only the setter refuses an empty title. The field starts as "" without passing through
        /// it, so a Good whose file has no title is valid.
        /// </summary>
        [Designer] public string _title { get => title; set => title = value == "" ? throw new ArgumentException("A title can't be empty.") : value; }
        [Designer] public Kind kind;
        [Designer] public Uses uses;
        [Designer] public Vector3 place;
        [Designer] public Color color;
        /// <summary>
        /// Starts at 3 and not at null, or reading a written null could not be told from ignoring
        /// it.
        /// </summary>
        [Designer] public int? limit = 3;
        [Designer] public TimeSpan clock;
        [Designer] public string[] tags = [];
        [Designer] public IReadOnlyList<int> steps = [];
        [Designer] public Dictionary<string, int> weights = [];
        [Designer] public IReadOnlyDictionary<int, string> names = new Dictionary<int, string>();
        [Designer] public Curve curve;
        [Designer] public Range range = new();
        [Designer] public Shape? shape;
        [Designer] public object[] any = [];
        [Designer] public Good? next;
        /// <summary>
        /// Holds a plain string, but because of Names the text must be the name of an existing
        /// Good.
        /// </summary>
        [Designer(Names = typeof(Good))] public string nextByName = "";
        [Designer(Min = 0.5)] public float weight = 1;
        [Designer] public List<Good> others = [];
        [Designer] public Model? model;
        [Designer] public Template? field;

        public bool IsLoaded { get; private set; }

        public override void OnLoad() => IsLoaded = true;
    }

    sealed class Placed : Asset, IChecked
    {
        [Designer] public Overrides? good, tree, wrong;

        /// <summary>
        /// The returned list is empty on purpose of the test data: the mistake comes from applying
        /// the overrides, not from here.
        /// </summary>
        public IEnumerable<string> FindMistakes()
        {
            wrong!.ApplyTo(new Good());
            return [];
        }
    }

    sealed class Seeker : Component
    {
        public bool HasFound { get; private set; }
        protected override void OnWake() => HasFound = Scenes.Find<Partner>() != null;
    }

    static class Flat
    {
        public sealed class Oval : Shape;
    }

    static class Tall
    {
        public sealed class Oval : Shape;
    }

    [Needs<Partner>]
    sealed class Lonely : Component;

    [Needs<Partner>(IsAnywhere = true)]
    sealed class Sociable : Component;

    sealed class Shelf : Component
    {
        public sealed class Board
        {
            [Designer] SceneObject load = null!;

            public override string ToString() => $"{load}";
        }

        [Designer] List<Board> boards = [];

        public override string ToString() => $"{boards.Count}";
    }

    sealed class Needy : Component
    {
        /// <summary>
        /// Not nullable, so it must be written in the content. The null is only what it holds until
        /// then, and other, being nullable, may stay empty.
        /// </summary>
        [Designer] SceneObject helper = null!;
        [Designer] SceneObject? other;

        public override string ToString() => $"{helper} {other}";
    }

    sealed class Partner : Component
    {
        /// <summary>
        /// Shared by all Partners in the order of their waking; clear it before a test that reads
        /// it.
        /// </summary>
        public static readonly List<string> Woken = [];

        [Designer] public Partner? partner;
        [Designer] public SceneObject? friend;
        [Designer] public Camera? camera;
        [Designer] public int count;
        [Designer] public Range range = new();
        [Designer] public Signal rung = new();

        public void Count() => count++;
        public void Add(int more) => count += more;

        protected override void OnWake() => Woken.Add(SceneObject.Name);
    }
}
