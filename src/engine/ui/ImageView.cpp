/*
 * Draws one picture, named or handed over, across the whole widget. Both setPicture() forms end in
 * fitPicture(), which takes the picture's size until setSize() has been called; from then on the
 * picture is stretched into the size that was set.
 */
#include "engine/ui/ImageView.h"

namespace engine {

ImageView::ImageView(std::string_view picture, PictureSource source) {
    if (!picture.empty()) setPicture(picture, source);
}

void ImageView::setPicture(std::string_view name, PictureSource source) {
    picture_.set(name, source);
    fitPicture();
}

void ImageView::setPicture(Picture picture) {
    picture_.set(std::move(picture));
    fitPicture();
}

void ImageView::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

// A missing picture leaves the widget the size it had.
void ImageView::fitPicture() {
    if (!sized_ && picture_ && picture_.get()) Node::setSize(picture_.size());
}

void ImageView::draw(Renderer &renderer, const DrawState &state) {
    picture_.draw(renderer, {0, 0, size().width, size().height}, state, tint(), sliced_);
}

std::shared_ptr<Widget> ImageView::cloneSelf() const {
    auto copy = std::make_shared<ImageView>();
    copy->picture_ = picture_;
    copy->sliced_ = sliced_;
    // Without this flag the copy's next picture would replace a size that was set by hand.
    copy->sized_ = sized_;
    return copy;
}

}  // namespace engine
