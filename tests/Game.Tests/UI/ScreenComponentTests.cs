/*
 * Exercises the components and binders that screens are assembled from, mostly through a real view
 * bound to one view model. Show builds a template from a test's content, instantiates it, gives it
 * the shared Values instance and runs the game briefly. A test then changes properties of Values
 * or sends clicks, advances time where the effect needs it, and reads the components found under
 * the returned view. The app is restarted before each test and reset after it, because its scene,
 * screen and assets are global state.
 */
using Dova.Common.VellExtensions;
using Dova.Common.VellExtensions.Binders;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Cameras;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tweening;
using Dova.Localization;
using Dova.ResourcesManagement;
using Dova.UI;
using Dova.UI.Components;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Game.Tests;

public sealed class ScreenComponentTests : IDisposable
{
    /// <summary>
    /// xUnit constructs the class anew for each test, so values set in one don't reach another.
    /// </summary>
    readonly Values values = new();

    public ScreenComponentTests()
    {
        App.Reset();
        Scenes.Register("Components", () => { });
        App.Start("Components");
    }

    public void Dispose() => App.Reset();

    [Fact]
    public void A_group_selects_the_nearest_button_tells_of_each_selection_and_none_for_a_stranger()
    {
        var group = new SelectableButtonsViewModelsGroup<Choice>();
        List<int> told = [];
        group.SelectedIndex.Changed += told.Add;
        // The group is still empty, so this selects nothing and nothing is told: the expected list
        // holds no 0.
        group.Select(0);
        Choice[] buttons = [new(group), new(group)];
        // Index 9 is past the end and the nearest button is 1. Together with the click on that
        // button the list gets 1 twice, so selecting the same one again is told as well. Button 0
        // was never enabled, and its click leaves no trace.
        group.Select(9);
        buttons[1].Enable();
        buttons[1].Click.Execute();
        buttons[0].Click.Execute();
        Assert.Same(buttons[1], group.Selected.Value);
        // This choice belongs to another group. It clears the selection, told as -1, and doesn't
        // become selected itself.
        group.Select(new Choice(new()));

        Assert.Equal([1, 1, -1], told);
        Assert.False(group.Selected.HasValue || buttons.Any(button => button.IsSelected));
    }

    [Fact]
    public void Toggles_keep_one_on_follow_the_bound_number_and_are_locked_with_the_command()
    {
        List<int> told = [];
        values.Choose.ExecuteRequested += told.Add;
        // Set before the view exists, so the second toggle must come up switched on from the bound
        // value alone.
        values.Number.Value = 1;
        var toggles = Show(model => Choices(model, model.Get(m => m.Number), m => m.Choose, 600, "1", "2", "3")).GetComponentsInChildren<ExtendedToggle>();
        Assert.Equal([false, true, false], toggles.Select(toggle => toggle.isOn));

        // Drops what was told while the view was set up; the expected list starts with the clicks.
        told.Clear();
        Click(0);
        Click(0);
        values.Number.Value = 2;
        // Destroys the toggle that is on. The first one takes over, which accounts for the zeros
        // after the 2 in the expected list.
        toggles[2].Owner.Destroy();
        TestGame.Run(0.1f);
        // With the command blocked, the click on toggle 1 is neither told nor does it move the
        // selection.
        values.Choose.CanExecute.Value = false;
        Click(1);
        Assert.Equal([0, 0, 2, 0, 0], told);
        Assert.Equal([true, false], toggles[..2].Select(toggle => toggle.isOn));

        // The place is looked up at each click, as the remaining toggles may have moved after one
        // was destroyed.
        void Click(int index) => TestGame.ClickAt(TestGame.PlaceOf(toggles[index].Owner));
    }

    /// <summary>
    /// The opaque box spans 10 to 50 across and 20 to 60 up in a picture of 100, so fully open the
    /// padding is 10, 20, 50, 40. Half from the left shows 10 to 30 and leaves 70 on the right; a
    /// quarter from the top shows 50 to 60 and raises the bottom to 50. A fill of 1.5 gives the
    /// same as 1.
    /// </summary>
    [Theory]
    [InlineData(FillDirection.LeftToRight, 0.5f, 10, 20, 70, 40)]
    [InlineData(FillDirection.TopToBottom, 0.25f, 10, 50, 50, 40)]
    [InlineData(FillDirection.BottomToTop, 1.5f, 10, 20, 50, 40)]
    public void A_mask_opens_over_what_is_opaque_in_a_picture(FillDirection direction, float fill, float left, float bottom, float right, float top)
    {
        var picture = new PixelTexture(100, 100);
        // Four bytes a pixel with alpha last, rows counted from the bottom. These two pixels, (10,
        // 20) and (49, 59), are the opposite corners of the box.
        picture.Pixels[(20 * 100 + 10) * 4 + 3] = picture.Pixels[(59 * 100 + 49) * 4 + 3] = 6;
        // Alpha 5 in the corner pixel must count as transparent, while 6 above counts as opaque;
        // otherwise left and bottom would be 0.
        picture.Pixels[3] = 5;
        values.Part.Value = fill;
        // Each step hands its component to the next: the image to the clip area, the clip area to
        // the mask, and the mask is then opened by the bound fill.
        var view = Show(model => new Element("Picture").With<RawImage>().Get(out RawImage image)
            .With<RenderImageClipArea>(area => (area.rawImage, area.sampleStep) = (image, 1)).Get(out RenderImageClipArea clip)
            .With<RectMask>().With<RenderImageClipAreaRectMask>(mask => (mask.clipArea, mask.fillDirection) = (clip, direction))
            .With<RenderImageClipAreaRectMaskBinder>(binder => model.Get(m => m.Part).Bind(binder.fillAmount)));
        // The picture is given straight to the analysis, since the image in the view has no
        // texture assigned.
        view.GetComponentInChildren<RenderImageClipArea>()!.Analyse(picture);
        TestGame.Run(0.1f);

        var padding = view.GetComponentInChildren<RectMask>()!.Padding;
        Assert.Equal([left, bottom, right, top], new[] { padding.Left, padding.Bottom, padding.Right, padding.Top }.Select(side => MathF.Round(side)));
    }

    [Fact]
    public void Scrolling_selects_the_item_under_the_marker_and_tells_items_that_come_into_view()
    {
        List<object?> selected = [];
        // Listening starts before the view is shown, so the first selection, made without any
        // scrolling, is included.
        values.Mark.ExecuteRequested += selected.Add;
        for (var i = 0; i < 4; i++)
            values.Items.Add(new Values());
        // The list has to come before the marker, because the marker's selector uses the variable
        // that the list fills.
        var view = Show(model => new Element("List").Size(100, 100)
        [
            Scroll(Column(gap: 100)).Lists(model, m => m.Items, _ => new Element("Item").Wants(100, 100).With<RectVisibilityTrigger>())
                .Watches().Get(out ScrollRect list),
            new Element("Marker").With<ScrollViewModelOverlapSelector>(selector => selector.scrollRect = list)
                .With<ScrollViewModelOverlapSelectorBinder>(binder => model.Bind(binder.overlapItemChanged, m => m.Mark))
        ]);
        // Listening starts after the view was shown, so item 0 being visible from the outset isn't
        // recorded.
        List<string> seen = [];
        foreach (var (i, trigger) in view.GetComponentsInChildren<RectVisibilityTrigger>().Index())
        {
            trigger.BecameVisible.Raised += () => seen.Add($"+{i}");
            trigger.BecameInvisible.Raised += () => seen.Add($"-{i}");
        }

        // Four items of 100 with gaps of 100 are 700 long, which leaves 600 to scroll in a window
        // of 100. At 90 item 0 still shows its last 10, so nothing changes; at 200 item 1 fills
        // the window and item 0 is gone.
        foreach (var way in new[] { 90, 200 })
        {
            view.GetComponentInChildren<ScrollRect>()!.VerticalPosition = 1 - way / 600f;
            TestGame.Run(0.1f);
        }
        Assert.Equal([values.Items[0], values.Items[1]], selected);
        Assert.Equal(["-0", "+1"], seen);
    }

    [Fact]
    public void A_circle_keeps_the_place_of_a_hidden_child_and_its_texts_upright()
    {
        // Four places a quarter turn apart, clockwise from the top: the hidden second child keeps
        // the right side, so the third is at the bottom and the fourth on the left. Were it
        // skipped, the three others would stand 120 degrees apart.
        var children = Show(_ => Group().With<SpinLayoutGroup>()[Item(), Item().Hidden(), Item(), Item()]).Children[0].Children;
        // The tiny surface is never read; a pass of drawing just has to take place before the
        // positions and turns are checked.
        using (var painter = new Painter())
        using (var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(8, 8)))
            painter.Draw(surface.Canvas, null);
        Assert.True(Vector2.Distance(children[2].Transform.Rectangle!.AnchoredPosition, new Vector2(0, -100)) < 0.01f);
        // The fourth item points outwards, to the left, while its label below is turned back to
        // point up.
        Assert.True(Vector3.Distance(children[3].Transform.Up, -Vector3.UnitX) < 0.01f);
        Assert.True(Vector3.Distance(children[3].Children[0].Transform.Up, Vector3.UnitY) < 0.01f);

        static Element Item() => new Element("Item")[new Element("Label").Get(out RectTransform label)]
            .With<RotationCompensator>(upright => upright.target = label.Transform);
    }

    [Fact]
    public void Sparks_fly_from_the_end_of_a_bar_only_while_it_fills_and_the_marker_glides_after_it()
    {
        var view = Show(model => Bar(model.Get(m => m.Part), 400).Sparks(new Element("Bike")));
        var (sparks, marker) = (view.GetComponentInChildren<UIParticle>()!, view.GetComponentInChildren<UISmoothFollow>()!.Transform);
        // Lets the bar settle at its starting value of 0, so the jump that follows is the sole
        // reason for sparks.
        TestGame.Run(1);
        values.Part.Value = 0.75f;
        FrameLoop.RunFrames(1, TestGame.Frame);
        Assert.True(sparks.IsPlaying);
        // A bar of 400 centred at 960 starts at 760, and three quarters of it end at 1060.
        Assert.Equal(960 + 100, sparks.Transform.Position.X, 0.1f);
        // After one frame the marker may have covered at most about 100 of its 300 units, which
        // tells gliding from jumping along with the bar.
        Assert.InRange(marker.Position.X, 960 - 201, 960 - 100);
        TestGame.Run(1);
        Assert.False(sparks.IsPlaying);
        Assert.Equal(960 + 100, marker.Position.X, 0.1f);
    }

    [Fact]
    public void Placing_components_find_their_places()
    {
        var view = Show(_ => Group()
        [
            Block(Color.White).At(Anchor.Center).Size(200, 200).With<Image>(ring => ring.FillAmount = 0.25f)[new Element("Knob").Get(out RectTransform knob)]
                .With<RadialBarHandlerAnchor>(anchor => (anchor.anchoredTransform, anchor.angleOffset, anchor.direction) = (knob, -90, -1)),
            Chequers(square: 25).Size(200, 50),
            new Element("Divider").With<SiblingDivider>(divider => divider.siblingIndex = 0)
        ]);
        view.AddComponent<AdaptiveCanvasScaler>(scaler => (scaler.matchWidthMinAspectRatio, scaler.matchHeightMaxAspectRation) = (1.5f, 2));
        // The divider was declared last but moves itself to index 0, so the ring and the chequers
        // are found one place later than they were written.
        var parts = view.Children[0].Children;

        Assert.Equal("Divider", parts[0].Name);
        // The knob sits on the rim of the ring, half its width of 200 from the centre, here
        // exactly to the right.
        Assert.True(Vector2.Distance(parts[1].Children[0].Transform.Rectangle!.AnchoredPosition, new Vector2(100, 0)) < 0.01f);
        // One repeat of the texture covers two squares each way: 200 / 50 = 4 across and 50 / 50 =
        // 1 up.
        Assert.Equal(new Rect(0, 0, 4, 1), parts[2].GetComponent<RawImage>()!.UvRect);
        // The match runs from 0 at the aspect 1.5 to 1 at 2. A screen of 1920 by 1080 has 1.778,
        // and 0.278 / 0.5 is about 0.56.
        Assert.Equal(0.56f, view.GetComponent<CanvasScaler>()!.Match, 0.01f);
    }

    [Fact]
    public void What_stands_upright_is_large_only_while_the_screen_is_upright_enough()
    {
        // Enlarged, an element of 400 fills the room's width of 600, hence the scale 1.5. The
        // second one waits for a height of at least 1.55 times the width.
        var view = Show(_ => new Element("Room").Size(600, 700)
            [new Element("Hint").Size(400, 50).Upright(1), new Element("High").Size(400, 50).Upright(1, from: 1.55f)]);

        List<(float, float)> scales = [];
        // The ratios are 1, 1.4, 1.6 and 1 again: 1.4 enlarges just the first hint, 1.6 both, and
        // the return to 1 shows that the scale is taken back.
        foreach (var height in (int[])[1000, 1400, 1600, 1000])
        {
            Screen.Set(1000, height);
            FrameLoop.RunFrames(1, 0.02f);
            scales.Add((view.Children[0].Children[0].Transform.LocalScale.X, view.Children[0].Children[1].Transform.LocalScale.X));
        }

        Assert.Equal([(1, 1), (1.5f, 1), (1.5f, 1.5f), (1, 1)], scales);
    }

    [Theory]
    [InlineData(true, "Normal Highlighted Pressed")]
    [InlineData(false, "Disabled")]
    public void A_button_tells_the_animator_above_it_of_the_pointer_only_while_it_can_be_used(bool isUsable, string expected)
    {
        string[] names = ["Normal", "Highlighted", "Pressed", "Selected", "Disabled"];
        // The controller has parameters but no states that could use up a trigger, so those set
        // during the click can still be read afterwards.
        var controller = new AnimatorController { Parameters = [.. names.Select(name => new AnimatorParameter(name, ParameterKind.Trigger))] };
        var view = Show(_ => Group().With<Animator>(animator => animator.Controller = controller)
            [Button(ButtonColors.Free).With<Button>(button => button.Interactable = isUsable).With<ButtonParentAnimatorProxy>()]);
        TestGame.ClickAt(new Vector2(960, 540));
        // Names come out in the order of the list above, not in the order they were triggered.
        // Selected is left out and so not checked.
        Assert.Equal(expected.Split(' '), names.Except(["Selected"]).Where(name => view.GetComponentInChildren<Animator>()!.GetBool(Animator.Hash(name))));
    }

    [Fact]
    public void A_flag_plays_a_tween_and_holds_it_at_its_start()
    {
        var part = Show(model => Group().With<TweenAnimation>(tween => tween.End = new Vector3(2)).Get(out TweenAnimation tween)
            .With<TweenAnimationBinder>(binder =>
            {
                // The empty entry must be passed over without keeping the tween behind it from
                // playing.
                binder.animations = [null, tween];
                model.Get(m => m.Flag).Bind(binder.play);
            })).Children[0].Transform;
        // Playing ends at the scale 2; clearing the flag brings the part back to 1, where the
        // tween starts, and holds it there.
        foreach (var (plays, scale) in new[] { (true, 2f), (false, 1f) })
        {
            values.Flag.Value = plays;
            TestGame.Run(1);
            Assert.Equal(scale, part.LocalScale.X, 0.001f);
        }
    }

    [Fact]
    public void An_older_load_that_ends_late_leaves_the_newer_asset()
    {
        Texture older = new PixelTexture(1, 1), newer = new PixelTexture(1, 1);
        Assets.Add("older", older);
        var loader = Show(model => Group().With<TextureAssetReferenceBinder>(load =>
        {
            load.loadAsync = true;
            model.Get(m => m.Reference).Bind(load.assetReference);
        })).GetComponentInChildren<TextureAssetReferenceBinder>()!;
        var output = (AssetReferenceOperatorViewModel<Texture>)loader.ViewModel!;

        // The load has just begun, so nothing is reported as loaded yet. The next reference
        // carries its asset directly and overtakes it; the wait then gives the older load time to
        // end, and its result must be dropped.
        values.Reference.Value = new() { Key = "older" };
        Assert.False(output.IsLoaded.Value);
        values.Reference.Value = new() { Asset = newer };
        TestGame.Run(0.1f);
        Assert.Same(newer, output.Asset.Value);

        values.Reference.Value = new() { Key = "older" };
        TestGame.Run(0.1f);
        // Disabling the binder releases its handle, yet the view model keeps the asset and goes on
        // reporting it as loaded.
        loader.Enabled = false;
        Assert.Equal((older, true, false), (output.Asset.Value, output.IsLoaded.Value, loader.Handle!.IsValid));
    }

    [Fact]
    public void A_bound_template_has_one_copy_whose_materials_are_replaced_and_restored()
    {
        Material paint = new("unlit"), shadow = new("unlit");
        var view = Show(model => Group().With<InstantiateSceneObjectBinder>(binder =>
        {
            model.Get(m => m.Template).Bind(binder.sceneObjectBindingInfo);
            model.Get(m => m.Inner).Bind(binder.viewModelBindingInfo);
        }));
        // Replaced at once by the next template, so that the single child asserted below also
        // proves that no copy of this one stays behind.
        values.Template.Value = Templates.Build(() => new SceneObject("Other"));
        values.Template.Value = TypedElements.RowFor<Values>(model => Group().With<MeshRenderer>(renderer => renderer.SetMaterials(paint))
            .With<ReplaceMaterialsBinder>(binder =>
            {
                binder.material = new(useConstant: true, shadow);
                model.Get(m => m.Flag).Bind(binder.replace);
            })).Owner;
        // The copy gets the same view model as the view around it, which is why values.Flag
        // reaches the binder inside the template.
        values.Inner.Value = values;
        TestGame.Run(0.1f);
        var renderer = Assert.Single(view.Children[0].Children).GetComponentInChildren<MeshRenderer>()!;

        // Checked without running a frame: the materials change while the flag is being set.
        // Clearing the template later destroys the copy just as directly.
        values.Flag.Value = true;
        Assert.Equal([shadow], renderer.Materials);
        values.Flag.Value = false;
        Assert.Equal([paint], renderer.Materials);
        values.Template.Clear();
        Assert.False(renderer.IsAlive());
    }

    [Fact]
    public void Binders_hand_their_values_on_to_pictures_texts_cameras_and_animators()
    {
        var picture = new PixelTexture(1, 1);
        var (shared, pace) = (new Material("unlit"), new AnimatorParameter("Pace", ParameterKind.Float));
        List<bool> told = [];
        var view = Show(model => Group()
        [
            Group().With<MeshRenderer>(renderer => renderer.SetMaterials(shared)).Get(out MeshRenderer renderer).With<MeshRendererTextureBinder>(binder =>
            {
                (binder.meshRenderer, binder.materialTextureName) = (renderer, "_BaseMap");
                model.Get(m => m.Picture).Bind(binder.textureBinding);
            }),
            Block(Color.White).With<CellsImageMaterialParametersBinder>(binder => model.Get(m => m.Part).Bind(binder.cellsCount)),
            Text("A", Letters.Body).With<RichTextUIExtraBinder>(binder => model.Get(m => m.Sides).Bind(binder.margin)),
            Group().With<Composer>().With<VirtualCameraBinder>(binder => model.Get(m => m.Place).Bind(binder.aimComposerScreenXY)),
            Group().With<UIParticle>().With<UIParticleBinder>(binder => model.Get(m => m.Flag).Bind(binder.isPlaying)),
            Group().With<Animator>(animator => animator.Controller = new AnimatorController { Parameters = [pace] })
            .With<AnimatorParameterEventBinder>(binder =>
            {
                // The array must be filled before the next line can bind its first entry.
                binder.floatEvents = [new() { name = "Pace", Value = 3 }];
                model.Bind(binder.floatEvents[0].binding, m => m.Raised);
            }),
            Group().With<EngineEventBoolBinder>(binder =>
            {
                // Of the values true, false, true that the flag takes below, just the two that are
                // true are passed on.
                binder.raiseOnlyIfTrue = true;
                model.Get(m => m.Flag).Bind(binder.variable);
            })
        ]);
        // Attached after the view was shown, so what the binder tells during setup isn't counted.
        view.GetComponentInChildren<EngineEventBoolBinder>()!.onVariableChange.Raised += told.Add;
        (values.Picture.Value, values.Part.Value, values.Sides.Value, values.Place.Value) = (picture, 7, new(1, 2, 3, 4), new(0.3f, 0.2f));
        (values.Flag.Value, values.Flag.Value, values.Flag.Value) = (true, false, true);
        values.Raised.Raise();

        Assert.Same(picture, view.GetComponentInChildren<MeshRenderer>()!.Materials[0]!.Properties.GetTexture("_BaseMap"));
        // The shared material stays untouched: the texture goes to a material of the renderer's
        // own, and other users of the shared one don't change.
        Assert.Null(shared.Properties.GetTexture("_BaseMap"));
        Assert.Equal(7, view.GetComponentInChildren<Image>()!.Material!.Properties.GetFloat("_CellCount"));
        // The second and fourth components of the vector change places on the way to the margin:
        // 1, 2, 3, 4 becomes 1, 4, 3, 2.
        Assert.Equal(new Edges(1, 4, 3, 2), view.GetComponentInChildren<RichText>()!.Margin);
        Assert.Equal(new Vector2(0.3f, 0.2f), view.GetComponentInChildren<Composer>()!.ScreenPosition);
        Assert.True(view.GetComponentInChildren<UIParticle>()!.IsPlaying);
        Assert.Equal(3, view.GetComponentInChildren<Animator>()!.GetFloat(Animator.Hash("Pace")));
        Assert.Equal([true, true], told);
    }

    /// <summary>
    /// The compact form leaves 9999 whole and shortens 12345 to thousands with one decimal. The
    /// sign is kept in both forms.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999", "9 999")]
    [InlineData(12345, "12.3K", "12 345")]
    [InlineData(-1500000, "-1.5M", "-1 500 000")]
    public void Numbers_and_prices_are_written_for_players(int number, string compact, string grouped)
    {
        values.Number.Value = number;
        // Money rounds 1234.567 to two decimals and doesn't group it. The 0 in the level text is a
        // first argument that the binder replaces with the bound number.
        Show(model => Column()
        [
            Text(model.Get(m => m.Number).Compact(), Letters.Body),
            Text(model.Get(m => m.Number).Grouped(), Letters.Body),
            Text(model.Get(m => Tuple.Create(1234.567f, "GBP")).Money(), Letters.Body),
            Text(new LocalizedString("race.level", 0), Letters.Body)
                .With<LocalizeVariableBinder>(binder => model.Get(m => m.Number).Bind(binder.variableBinding))
        ]);
        Assert.Equal([compact, grouped, "1234.57 GBP", $"LEVEL {grouped}"], TestGame.Texts());
    }

    [Fact]
    public void A_wait_for_a_command_ends_with_its_first_execution_or_its_cancellation()
    {
        using var cancellation = new CancellationTokenSource();
        var command = new ObservableCommand();
        // Both wait for the same command, but just the first can be cancelled; its cancellation
        // must not end the other.
        var (cancelled, awaited) = (command.WaitForExecuteAsync(cancellation.Token), command.WaitForExecuteAsync());
        cancellation.Cancel();
        Assert.False(awaited.IsCompleted);
        command.Execute();
        // A second execution finds the wait already over and must do no harm. The tasks are
        // inspected without awaiting, so they have to finish within the calls themselves.
        command.Execute();
        Assert.Equal((TaskStatus.Canceled, TaskStatus.RanToCompletion), (cancelled.Status, awaited.Status));
    }

    /// <summary>
    /// The content runs once, while the template is built, and the components it captures belong to
    /// that template. Tests therefore look up what they check in the instance returned here. The
    /// view model is assigned after instantiation, and the short run lets bindings and layout take
    /// effect.
    /// </summary>
    SceneObject Show(Func<Model<Values>, Element> content)
    {
        var view = Templates.Instantiate(Templates.Build(() => Root("View").Of<Values>(out var model)[content(model)]));
        view.GetComponent<ViewModelComponent>()!.ViewModel = values;
        TestGame.Run(0.1f);
        return view;
    }

    sealed class Choice(SelectableButtonsViewModelsGroup<Choice> group) : SelectableButtonViewModel<Choice>(group);

    /// <summary>
    /// One view model serves all views of these tests, each binding the few members it needs. Part
    /// begins at an explicit 0, from which the bar in the test of the sparks fills.
    /// </summary>
    sealed class Values : ViewModel
    {
        public ObservableVariable<int> Number { get; } = new();
        public ObservableVariable<float> Part { get; } = new(0);
        public ObservableVariable<bool> Flag { get; } = new();
        public ObservableVariable<AssetReference> Reference { get; } = new();
        public ObservableVariable<SceneObject> Template { get; } = new();
        public ObservableVariable<Values> Inner { get; } = new();
        public ObservableCollection<Values> Items { get; } = [];
        public ObservableCommand<int> Choose { get; } = new();
        public ObservableCommand<object> Mark { get; } = new();
        public ObservableVariable<Texture> Picture { get; } = new();
        public ObservableVariable<Vector4> Sides { get; } = new();
        public ObservableVariable<Vector2> Place { get; } = new();
        public ObservableEvent Raised { get; } = new();
    }
}
